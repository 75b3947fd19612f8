namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants nothing: a generator is only shown in a reward, and it is the server that makes one.</summary>
public sealed class GeneratorRewardApplicator : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
    }
}
