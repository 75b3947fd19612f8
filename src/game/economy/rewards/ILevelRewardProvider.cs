using Velmora.Game.Account.Levels;

namespace Velmora.Game.Economy.Rewards;

/// <summary>Knows what a won level pays. Asked right after the win, when the player's place has already moved on.</summary>
public interface ILevelRewardProvider
{
    /// <param name="currency">Crystals or bonus credits.</param>
    /// <param name="economyConfig">What levels pay by difficulty.</param>
    /// <param name="bonusLevelsConfig">What bonus levels pay; null where they pay like others.</param>
    int getPreviousLevelReward(CurrencyTypes currency, EconomyConfig economyConfig, BonusLevelsConfig? bonusLevelsConfig);
}
