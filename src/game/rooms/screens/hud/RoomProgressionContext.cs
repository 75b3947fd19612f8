/*
 * Publishes the current room's counts as values under "roomProgression". They are computed once on
 * construction and again whenever the data manager reports an item opened or reopened, or a box
 * opened.
 */
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>How many boxes and things of the current room are open.</summary>
public sealed class RoomProgressionContext : DataContext
{
    public const string NAME = "roomProgression";

    private readonly IRoomDataManager _roomDataManager;

    public RoomProgressionContext(IRoomDataManager roomDataManager)
    {
        _roomDataManager = roomDataManager;
        updateValues();
        roomDataManager.itemOpenedCallback += updateValues;
        roomDataManager.itemReopenedCallback += updateValues;
        roomDataManager.onBoxOpened += updateValues;
    }

    private void updateValues()
    {
        // Read afresh on each update, so the values follow whatever progression the manager holds
        // now.
        var room = _roomDataManager.roomProgression;
        var boxes = (opened: room.getOpenedItemsCount(RoomItemType.BOX), all: room.getItemsCount(RoomItemType.BOX));
        this["allItems"] = room.getAllItemsCount();
        this["allBoxes"] = boxes.all;
        this["openedItems"] = room.getOpenedItemsCount();
        this["openedBoxes"] = boxes.opened;
        // Progress and completion rest on boxes alone: with 3 of 4 boxes open they come from (3,
        // 4), however many other things are open.
        this["progress"] = new RoomProgressionInfo(boxes).getProgress();
        this["complete"] = new RoomProgressionInfo(boxes).isProgresFilled();
    }
}
