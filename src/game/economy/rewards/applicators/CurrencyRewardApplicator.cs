using Velmora.Game.Economy.Multiplier;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants the five currencies, each several times while its multiplier runs.</summary>
public sealed class CurrencyRewardApplicator(
    ICurrencyManager wallet, ICurrencyMultiplierModeEnabler modes, Func<float> getMultiplier) : IRewardApplicator
{
    private static readonly CurrencyTypes[] _order =
        [CurrencyTypes.COINS, CurrencyTypes.CRYSTALS, CurrencyTypes.BONUS_CREDITS, CurrencyTypes.ANIMATION_CREDITS, CurrencyTypes.TICKETS];

    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        foreach (var currency in _order)
            wallet.add(currency,
                IRewardApplicator.roundUp(Math.Max(getMultiplier(), 1) * rewardItem.getCurrency(currency) * modes.getMultiplier(currency)));
    }
}
