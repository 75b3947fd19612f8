using Velmora.Game.Core.Constants;
using Velmora.Game.Rooms.Scene.Cameras;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Scene.Items;
using Velmora.Game.Rooms.Scene.Ui.Flows;
using Velmora.Game.Rooms.Screens;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Rooms.Screens.Variants;
using Velmora.Game.Tracking.Triggers;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Rooms.Scene;

/// <summary>How the player changes furniture that is open, and what the story hears of popups and the blueprint.</summary>
public sealed partial class RoomSceneManager
{
    private bool _isChoosing;

    public void onBlueprintOpened() => RoomStory.broadcast(ApplicationConstants.STORY_BLUEPRINT_OPENED);

    public void onBlueprintClosed()
    {
        TrackingEventTriggerPoint.find<BlueprintClosedInFirstRoomTriggerPoint>()?.onBlueprintClosed();
        RoomStory.broadcast(ApplicationConstants.STORY_BLUEPRINT_CLOSED);
    }

    private static void onVariantBought((string itemId, int price) bought)
    {
        RoomServices.pulse("animationUnlocked");
        RoomServices.track(Tracking.Tracking.ANIMATION_CREDITS_SPENT, bought.price);
        RoomServices.track(Tracking.Tracking.VARIATIVE_ITEM_BOUGHT);
    }

    private static void onRoomRewardPopupClosed() => RoomStory.broadcast(ApplicationConstants.STORY_ROOM_REWARD_POPUP_CLOSED);

    private static void onDecorItemsPopupClosed()
    {
        if (RoomUIManager.isInDialogs())
            RoomStory.broadcast(ApplicationConstants.STORY_DECOR_ITEMS_POPUP_CLOSED);
    }

    private void onShowPopup(object? shown)
    {
        setScrollEnabled(false);
        Action? onClosed = shown switch
        {
            RoomRewardPopup => onRoomRewardPopupClosed,
            DecorItemsPopup => onDecorItemsPopupClosed,
            StoryDialogPopup => roomDataManager.onStoryTold,
            _ => null,
        };
        if (onClosed != null && shown is BasePopup popup)
            popup.hiddingCompleteCallback = popup.hiddingCompleteCallback - onClosed + onClosed;
    }

    private void onShowVariantsMode(bool isOn)
    {
        _raycastManager.isInUse = isOn;
        if (!isOn)
            return;
        RoomServices.roomUI?.paletteArrow = false;
        _variativeItemsHandler.setEnabled();
        run(tryToMoveToNearestPalette(roomDataManager.areAllItemsOpened()));
    }

    private IEnumerator<Wait> tryToMoveToNearestPalette(bool useFinishCallback)
    {
        yield return Wait.endOfFrame;
        var icons = _variativeItemsHandler.getVariativeIconsData();
        ensureCameraActions(camera =>
        {
            if (camera.isNeedToMoveToNearestPalette(icons, out _, out var nearest) && nearest < icons.Length)
                camera.moveTo(icons[nearest].transform.position,
                    CameraMoveComponent.CameraMoveType.CHANGE_ITEM_VARIANCE, useFinishCallback);
        });
    }

    private void onSpriteHit(string assetName)
    {
        if (roomDataManager.getItem(assetName) is { } item && item.config.isVariative() && !RoomServices.popups.isAnyPopupActive())
            showVariantsPopup(item);
    }

    private void showVariantsPopup(IRoomItem item)
    {
        if (!_isChoosing && exists(_cameraActions))
            chooseVariant(item, _cameraActions).forget();
    }

    private async Task chooseVariant(IRoomItem item, CameraActions camera)
    {
        var (events, previous) = (RoomServices.events, roomDataManager.currentConfig);
        _isChoosing = true;
        events.invoke(RoomSceneEvents.SET_ASSET_WORK_WITH, item.config);
        events.invoke(RoomSceneEvents.START_CHANGE_VARIANT_MODE);
        events.invoke(RoomSceneEvents.SAVE_ITEM_TO_VIEWED, item.config);
        var choice = VariantChoice.offer(item, camera, variant => onVariableAssetChange(item.config, variant));
        RoomStory.broadcast(ApplicationConstants.STORY_VARIATIVE_POPUP_SHOWN);
        await choice;
        await Delay.until(() => isDestroyed || !RoomServices.popups.isPopupActive<RoomItemVariantsPopup>());
        _isChoosing = false;
        if (isDestroyed)
            return;
        events.invoke(RoomSceneEvents.SET_ASSET_WORK_WITH, previous);
        events.invoke(RoomSceneEvents.END_CHANGE_VARIANT_MODE);
        RoomStory.broadcast(ApplicationConstants.STORY_VARIATIVE_POPUP_CLOSED);
    }

    private void onStartVariableMode()
    {
        if (roomDataManager.currentItem is { } item)
            ensureCameraActions(camera => camera.moveTo(item.itemPosition, CameraMoveComponent.CameraMoveType.CHANGE_ITEM_VARIANCE, true));
    }

    private void onVariableAssetChange(RoomItemConfig itemConfig, int newSelectedIndex)
    {
        roomDataManager.reopenItem(itemConfig, newSelectedIndex);
        if (roomDataManager.currentItem is not { } item)
            return;
        ensureCameraActions(camera =>
        {
            if (item.getSelectedItem() is { } view && camera.isObjectVisible(item.itemPosition, view))
                camera.stopMoving();
            else
                camera.moveTo(item.itemPosition, CameraMoveComponent.CameraMoveType.CHANGE_ITEM_VARIANCE, true);
        });
        if (!item.isItemOpened())
            RoomStory.broadcast(ApplicationConstants.STORY_VARIATIVE_ITEM_CHANGED);
        TrackingEventTriggerPoint.find<FirstRoomCustomizeTriggerPoint>()?.onItemCustomized();
    }
}
