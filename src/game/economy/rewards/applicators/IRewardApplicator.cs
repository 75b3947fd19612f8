namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants one family of the things that a reward can hold.</summary>
public interface IRewardApplicator
{
    void applyReward(RewardsConfig.RewardItem rewardItem);

    /// <summary>A multiplied amount is rounded in the player's favour, and takes nothing away.</summary>
    protected static int roundUp(float amount) => Math.Max(0, (int)MathF.Ceiling(amount));
}
