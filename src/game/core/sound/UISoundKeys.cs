namespace Velmora.Game.Core.Sound;

/// <summary>The sounds of buttons, popups and level jingles.</summary>
public enum UISoundKeys
{
    SELECT = 0,
    TAP_NOTHING = 1,
    BUTTON_PRESSED = 2,
    POP_UP_OPEN = 3,
    POP_UP_CLOSE = 4,
    LEVEL_START = 5,
    LEVEL_END_LOSE = 6,
    LEVEL_END_WIN = 7,
    LEVEL_WIN_POPUP = 8,
    LEVEL_LOSE_POPUP = 9,
    LIVE_LOST = 10,
    SECTION_OPEN = 11,
    SECTION_CLOSE = 12,
    BLUEPRINT_OPEN = 13,
    BLUEPRINT_CLOSE = 14,
    DAILY_LUCK_CARD_SELECT = 15,
    DAILY_LUCK_CARDS_FALL = 16,
    EARLY_BIRD_GIFT_WON = 17,
    GIFT_OPENED = 18,
    STAR_APPEARED = 19,
}
