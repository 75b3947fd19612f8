/*
 * Gathers the strings shared between code and the rooms' stories. Those that begin with "on" are
 * messages that tell a story what has just happened or is about to happen. The last three, in
 * lower case with underscores, name variables instead. Both sides must spell them alike, since
 * nothing checks them at compile time.
 */
namespace Velmora.Game.Core.Constants;

/// <summary>What the stories of the rooms are told, and the names of their variables.</summary>
public static partial class ApplicationConstants
{
    public const string STORY_ITEM_BOUGHT_EVENT = "onItemBought";
    /// <summary>
    /// Announces an opening that is still to come, so it is no substitute for a message that
    /// something has opened.
    /// </summary>
    public const string STORY_ITEM_IS_ABOUT_TO_OPEN_EVENT = "onItemIsAboutToOpen";
    public const string STORY_FIRST_OPEN_EVENT = "onFirstTimeOpened";
    public const string STORY_ROOM_COMPLETED_EVENT = "onRoomCompleted";
    public const string STORY_VARIATIVE_ICON_SHOWN = "onVariativeIconShown";
    public const string STORY_VARIATIVE_POPUP_SHOWN = "onVariativePopupShown";
    public const string STORY_VARIATIVE_POPUP_CLOSED = "onVariativePopupClosed";
    public const string STORY_VARIATIVE_ITEM_CHANGED = "onVariativeItemChanged";
    public const string STORY_CURRENT_ITEM_SET = "onCurrentItemSet";
    public const string STORY_BOX_ICON_OPENED = "onBoxIconOpened";
    public const string STORY_BLUEPRINT_OPENED = "onBlueprintOpened";
    public const string STORY_BLUEPRINT_CLOSED = "onBlueprintClosed";
    public const string STORY_ROOM_REWARD_POPUP_CLOSED = "onRoomRewardPopupClosed";
    public const string STORY_DECOR_ITEMS_POPUP_CLOSED = "onDecorItemsPopupClosed";
    public const string STORY_VARIATIVE_POPUP_IS_ABOUT_TO_OPEN = "onVariativePopupIsAboutToOpen";
    /// <summary>
    /// Names the variable, not its content: the id of an item is stored under this text.
    /// </summary>
    public const string FSM_GLOBAL_BOUGHT_ITEM_ID = "bought_item_id";
    public const string FSM_GLOBAL_CURRENT_ITEM_ID = "current_item_id";
    public const string FSM_GLOBAL_FIRST_TIME_OPENED = "first_time_opened";
}
