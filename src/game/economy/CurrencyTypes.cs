namespace Velmora.Game.Economy;

/// <summary>What the player's wallet holds. 0 stands for no currency at all: a free price.</summary>
public enum CurrencyTypes
{
    COINS = 1,
    CRYSTALS = 2,
    TICKETS = 3,
    BONUS_CREDITS = 5,
    ANIMATION_CREDITS = 6,
}
