namespace Velmora.Game.Tracking;

/// <summary>What currency was spent on.</summary>
public enum CurrencySpentReason
{
    NONE = 0,
    BUY_ADD_MOVES = 1,
    BUY_IN_GAME_BOOSTER = 2,
    BUY_BOOSTER = 3,
    BUY_LIVES = 4,
    CREATE_GROUP = 5,
    BUY_ROOM_ITEM = 6,
}
