/*
 * Works out the pay for the level just won by asking for the previous level, as the player has
 * already moved on. Crystals depend on bonus levels and complexity, bonus credits on the hard
 * flags; other currencies throw.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Economy.Rewards;

/// <inheritdoc cref="ILevelRewardProvider"/>
public sealed class LevelRewardProvider(ILevelInfoProvider levelInfoProvider, ILevelProgression levelProgression) : ILevelRewardProvider
{
    public int getPreviousLevelReward(CurrencyTypes currency, EconomyConfig economyConfig, BonusLevelsConfig? bonusLevelsConfig) =>
        currency switch
        {
            CurrencyTypes.CRYSTALS => getCrystals(economyConfig, bonusLevelsConfig),
            CurrencyTypes.BONUS_CREDITS => getBonusCredits(economyConfig.levelCompleteStoryRoomCredits),
            _ => throw new NotSupportedException($"[{nameof(LevelRewardProvider)}] currency {currency} is not supported"),
        };

    private int getCrystals(EconomyConfig economyConfig, BonusLevelsConfig? bonusLevelsConfig)
    {
        // With no previous level known, the normal award is paid and bonus levels aren't
        // considered.
        if (levelInfoProvider.previousLevel is not { } level)
            return economyConfig.getBaseGemAwardForLevelCompletion(LevelComplexity.NORMAL);
        // A null bonus config makes the comparison false, so the level pays by its complexity.
        return bonusLevelsConfig?.isBonusLevel(levelProgression.getPreviousLevelId()) == true
            ? bonusLevelsConfig.getCrystalsReward()
            : economyConfig.getBaseGemAwardForLevelCompletion(level.levelComplexity);
    }

    /// <summary>
    /// The hard flag is tested first and wins if both are set. A missing level matches neither
    /// pattern and gets the plain reward.
    /// </summary>
    private int getBonusCredits(EconomyConfig.LevelCompleteStoryRoomCredits credits) => levelInfoProvider.previousLevel switch
    {
        { isHardLevel: true } => credits.hardReward,
        { isSuperHardLevel: true } => credits.superHardReward,
        _ => credits.reward,
    };
}
