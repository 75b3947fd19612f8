namespace Velmora.Game.Economy.Store;

/// <summary>From where the player went to the store. The numbers are those of the reports.</summary>
public enum PurchasePointType
{
    GEMS_BAR = 1,
    NO_MORE_LIVES_POPUP_ROOM = 2,
    NO_MORE_LIVES_POPUP_MATCH3 = 3,
    PRE_LEVEL_GLIDERS = 11,
    PRE_LEVEL_ROCKET = 12,
    PRE_LEVEL_BOMB = 13,
    PRE_LEVEL_RAINBOW = 14,
    BUY_ERASER = 21,
    BUY_V_HAMMER = 22,
    BUY_H_HAMMER = 23,
    BUY_DICE = 24,
    BUY_ADDITIONAL_MOVES_1 = 31,
    BUY_ADDITIONAL_MOVES_2 = 32,
    BUY_ADDITIONAL_MOVES_3 = 33,
    BUY_ADDITIONAL_MOVES_4 = 34,
    BUY_ADDITIONAL_MOVES_5 = 35,
    BUY_ADDITIONAL_MOVES_6 = 36,
    ROOM_EDIT = 37,
    OMM_OFFER = 38,
}
