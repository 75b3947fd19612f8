/*
 * Fires when a box is opened in the first room and the progression counts exactly one open box.
 * The count must already include the new box when onBoxOpened is called.
 */
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>The very first box is open.</summary>
public sealed class FirstBoxOpenedInFirstRoomTriggerPoint : TrackingEventTriggerPoint
{
    public void onBoxOpened(RoomItemConfig? itemConfig)
    {
        if (ReportedGame.isInFirstRoom && isFirstBox())
            fire();
    }

    /// <summary>
    /// Without room data the comparison with null gives false, so nothing fires.
    /// </summary>
    private static bool isFirstBox() => RoomServices.data?.roomProgression.getOpenedItemsCount(RoomItemType.BOX) == 1;
}
