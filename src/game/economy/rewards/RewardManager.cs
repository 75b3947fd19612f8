using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards.Applicators;

namespace Velmora.Game.Economy.Rewards;

/// <inheritdoc cref="IRewardManager"/>
public sealed class RewardManager(IReadOnlyList<IRewardApplicator> applicators, IConfigProvider configProvider) : IRewardManager
{
    private float _multiplier = 1;

    public event Action<int, RewardTypes, float> onRewardApplied = (_, _, _) => { };

    /// <summary>Raised instead of paying a reward that the configuration doesn't have.</summary>
    public event Action<Prize> onRewardMissing = _ => { };

    public void applyReward(int rewardId, RewardTypes rewardType) => apply(rewardId, getRewardById(rewardId), rewardType);

    public void applyReward(RewardsConfig.RewardItem rewardItem, RewardTypes rewardType) => apply(rewardItem.id, rewardItem, rewardType);

    public IRewardManager setMultiplier(float multiplier)
    {
        _multiplier = multiplier;
        return this;
    }

    public float getMultiplier() => _multiplier;

    public RewardsConfig.RewardItem? getRewardById(int rewardId) => configProvider.getConfig<RewardsConfig>().getReward(rewardId);

    private void apply(int rewardId, RewardsConfig.RewardItem? reward, RewardTypes source)
    {
        try
        {
            if (reward != null)
            {
                foreach (var applicator in applicators)
                    applicator.applyReward(reward);
            }
            else if (rewardId > 0)
                onRewardMissing(new Prize(rewardId, source));
            onRewardApplied(rewardId, source, _multiplier);
        }
        finally
        {
            _multiplier = 1;
        }
    }
}
