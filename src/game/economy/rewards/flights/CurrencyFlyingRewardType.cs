using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>A currency flies to its meter, which then shows the balance with the reward.</summary>
public sealed class CurrencyFlyingRewardType(
    RewardType type, CurrencyTypes currency, RewardFlyHelper helper, RewardItemContext entry, WalletContext? wallet, int balanceAfter)
    : FlyingRewardType(type, () => wallet?.getTransformForMeter(currency))
{
    public override void setData() => helper.amounts[currency] = entry.count;

    public override void updateMeterValue() => wallet?.setCurrencyMeter(currency, balanceAfter);
}
