namespace Velmora.Game.Rooms.Scene;

/// <summary>The names under which the room and its screens talk on the event bus.</summary>
public static class RoomSceneEvents
{
    public const string SET_OPENED_BOX_MODE = "startShowBoxInside";
    public const string END_OPEN_BOX_MODE = "endOpenBoxMode";
    public const string HIDE_ALL_ANIMATED_ICONS = "hideAnimatedIcons";
    public const string START_CHANGE_VARIANT_MODE = "startChangeVariantMode";
    public const string END_CHANGE_VARIANT_MODE = "endChangeVariantMode";
    public const string START_SINGLE_ANIMATION_FIRST_SHOW = "startSingleAnimationFirstShow";
    public const string END_SINGLE_ANIMATION_FIRST_SHOW = "endSingleAnimationFirstShow";
    public const string CANCEL_SINGLE_ANIMATION_FIRST_SHOW = "cancelSingleAnimationFirstShow";
    public const string STORY_DIALOGUE_ENABLED = "storyDialogueEnabled";
    public const string STORY_DIALOGUE_DISABLED = "storyDialogueDisabled";
    public const string HIDE_BOX_ITEM = "hideBoxItem";
    public const string BOX_ITEM_SHOWN = "boxItemShown";
    public const string BOX_OPENED = "boxOpened";
    public const string ASSET_OPENED = "assetOpened";
    public const string SHOW_BLUEPRINT = "showBlueprint";
    public const string HIDE_BLUEPRINT = "hideBlueprint";
    public const string IS_CUSTOM_MODE_OPENED = "IS_CUSTOM_MODE_OPENED";
    public const string PLAYER_NAME_SET = "PLAYER_NAME_SET";
    public const string COMMANDS_BOUND = "roomCommandsBound";

    // These carry a flag.
    public const string SHOW_VARIANTS_MODE = "showVariantsMode";
    public const string VIEWED_ITEMS_UPDATED = "viewedItemsUpdated";

    // These carry the id of an item.
    public const string SHOW_ANIMATED_ICON = "showAnimatedIcon";
    public const string HIDE_ANIMATED_ICON = "hideAnimatedIcon";
    public const string ANIMATED_ITEM_FIRST_SHOW = "animatedItemShowFirst";

    // These carry the description of an item.
    public const string TRY_TO_BUY = "tryToBuy";
    public const string SET_ASSET_WORK_WITH = "setAssetWorkWith";
    public const string SAVE_ITEM_TO_VIEWED = "saveItemToViewed";

    // These carry the record that their name tells.
    public const string SHOW_ASSET_VARIABLE_ITEM_POPUP = "showAssetItem_VariablePopup";
    public const string SHOW_ASSET_LINKED_VARIABLE_ITEM_POPUP = "showAssetItem_LinkedVariablePopup";

    // These are questions.
    public const string GET_ROOM_ITEMS_PANEL = "getRoomItemsPanel";
    public const string IS_ANY_CUSTOMIZABLE_ITEM_OPENED = "isAnyCustomizableItemOpened";
    public const string IS_ALL_ITEMS_OPENED = "isAllItemsOpened";
    public const string IS_ROOM_CONFIG_READY = "isRoomConfigReady";
}
