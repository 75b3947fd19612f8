/*
 * Numbers the things around the room explicitly, so inserting or moving a member does not shift
 * the others; NONE is 0 and thus the default of an unset field.
 */
namespace Velmora.Game.Rooms.Screens.Hud;

/// <summary>What stands around the room, as the story names it.</summary>
public enum UIElement
{
    NONE = 0,
    PALETTE_BUTTON = 1,
    SHOW_BOX_BUTTON = 2,
    PLAY_BUTTON = 3,
    CRYSTALS_METER = 4,
    COINS_METER = 5,
    BLUEPRINT_BUTTON = 6,
    BLUEPRINT_CLOSE_BUTTON = 7,
    ROOM_SELECTION = 8,
    CLASS_PROJECT = 9,
    SETTINGS_BUTTON = 10,
    LIVES_METER = 11,
    MESSAGES = 12,
    GROUPS = 13,
    /// <summary>
    /// Keeps 14 occupied between its neighbours.
    /// </summary>
    PLACEHOLDER_2 = 14,
    DAILY_LUCK = 15,
    PLACEHOLDER_3 = 16,
    PLACEHOLDER_5 = 17,
    NEXT_ITEMS_BUTTON = 18,
    SHOW_FULL_ROOM_BUTTON = 19,
    FB_BUTTON = 20,
    SPECIAL_OFFER = 21,
    BONUS_CREDITS = 22,
    PLACEHOLDER_4 = 23,
}
