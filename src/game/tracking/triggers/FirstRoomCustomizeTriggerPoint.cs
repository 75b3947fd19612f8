namespace Velmora.Game.Tracking.Triggers;

/// <summary>The player has changed a thing in the first room for the first time.</summary>
public sealed class FirstRoomCustomizeTriggerPoint : TrackingEventTriggerPoint
{
    public void onItemCustomized()
    {
        if (ReportedGame.isInFirstRoom)
            fireOnce("ItemCustomizedKey");
    }
}
