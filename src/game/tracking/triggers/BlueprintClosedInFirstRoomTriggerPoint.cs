using Velmora.Game.Rooms.Screens;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>The player has put away the blueprint that the first story shows.</summary>
public sealed class BlueprintClosedInFirstRoomTriggerPoint : TrackingEventTriggerPoint
{
    public void onBlueprintClosed()
    {
        if (RoomUIManager.isInDialogs() && ReportedGame.isInFirstRoom)
            fire();
    }
}
