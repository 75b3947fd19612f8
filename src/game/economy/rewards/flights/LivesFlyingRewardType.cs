using Velmora.Game.Economy.Rewards.Lists;
using Velmora.Game.Economy.Wallet;
using static Velmora.Game.Economy.Rewards.Lists.RewardContext;

namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>A refill or unlimited lives fly to the heart, whose meter stands still until then.</summary>
public sealed class LivesFlyingRewardType(RewardType type, RewardFlyHelper helper, RewardItemContext entry, WalletContext? wallet)
    : FlyingRewardType(type, () => wallet?.getTransformForLivesMeter())
{
    public override void setData()
    {
        helper.livesRestore |= entry.isFullLives;
        helper.livesUnlimited |= entry.isUnlimited;
    }

    public override void updateMeterValue() => wallet?.restoreCurrentLivesMeterState();
}
