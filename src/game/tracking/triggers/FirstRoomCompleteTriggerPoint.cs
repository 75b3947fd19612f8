/*
 * Fires on each completion reported while ReportedGame.isInFirstRoom holds, without remembering
 * earlier ones.
 */
namespace Velmora.Game.Tracking.Triggers;

/// <summary>The first room is furnished.</summary>
public sealed class FirstRoomCompleteTriggerPoint : TrackingEventTriggerPoint
{
    public void onRoomComplete()
    {
        if (ReportedGame.isInFirstRoom)
            fire();
    }
}
