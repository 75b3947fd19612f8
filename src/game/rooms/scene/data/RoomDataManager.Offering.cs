using Velmora.Game.Rooms.Scene.Items;

namespace Velmora.Game.Rooms.Scene.Data;

/// <summary>How the next box, the furniture in it and a keepsake are offered.</summary>
public sealed partial class RoomDataManager
{
    public void showOpenItems()
    {
        var events = RoomServices.events;
        var next = nextOpenItems();
        var isInsideBox = next.Count > 0 && !isBoxAlone(next);
        var isAnimationOffered = RoomServices.areAnimationsOnSale()
            && RoomConfigHelper.isSinglePaidAnimation(currentConfig, currentRoomConfig)
            && isRoomItemOpened(currentConfig!.id) && !isItemBought(currentConfig.id, RoomConfig.DEFAULT_ITEM_VARIANT);
        foreach (var id in next)
            offer(id, isAnimationOffered);
        if (isInsideBox)
            events.invoke(RoomSceneEvents.SET_OPENED_BOX_MODE);
        if (isAnimationOffered)
            events.invoke(RoomSceneEvents.ANIMATED_ITEM_FIRST_SHOW, lastOpenItem());
        else if (!isInsideBox)
            events.invoke(RoomSceneEvents.END_OPEN_BOX_MODE);
    }

    public void withdrawWonOffer() => _keepsakes.withdrawIfWon();

    private void offer(string id, bool isAnimationOffered)
    {
        if (getItem(id) is not { } item)
        {
            Log.error("[RoomDataManager] the room has no object for " + id);
            return;
        }
        if (item.config.isBox())
            setCurrentAssetAndConfig(item.config);
        if (item.config.isSpecial)
            offerSpecialItem(item);
        else
            item.enableItem();
        if (item.config.isBox() && !isAnimationOffered)
            RoomServices.events.invoke(RoomSceneEvents.END_OPEN_BOX_MODE);
    }

    private void offerSpecialItem(IRoomItem item)
    {
        if (_keepsakes.tryToOffer(item.config.id))
            return;
        item.enableItem();
        if (item.icon != null)
            item.icon.containsSpecialItem = false;
    }
}
