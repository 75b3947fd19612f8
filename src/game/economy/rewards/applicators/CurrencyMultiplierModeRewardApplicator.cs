using Velmora.Game.Economy.Multiplier;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants minutes in which currencies are paid out several times.</summary>
public sealed class CurrencyMultiplierModeRewardApplicator(ICurrencyMultiplierModeScheduler scheduler) : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        if (rewardItem.multiplyCurrencyMode is not { enableFor: >= 1 } mode)
            return;
        foreach (var (currency, multiplier) in mode.multipliers)
            scheduler.scheduleFor(currency, multiplier, mode.enableFor * 60);
    }
}
