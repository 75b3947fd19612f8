namespace Velmora.Game.Economy.Rewards;

/// <summary>Grants rewards.</summary>
public interface IRewardManager
{
    /// <summary>Raised with the id, the source and the multiplier of each reward that was granted.</summary>
    event Action<int, RewardTypes, float> onRewardApplied;

    void applyReward(int rewardId, RewardTypes rewardType);

    void applyReward(RewardsConfig.RewardItem rewardItem, RewardTypes rewardType);

    /// <summary>Holds for the next reward only.</summary>
    IRewardManager setMultiplier(float multiplier);

    float getMultiplier();

    RewardsConfig.RewardItem? getRewardById(int rewardId);
}
