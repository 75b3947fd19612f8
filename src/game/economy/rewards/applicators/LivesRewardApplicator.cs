namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants a full set of lives, and minutes in which none is lost.</summary>
public sealed class LivesRewardApplicator(ILivesManager lives, Func<float> getMultiplier) : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        if (rewardItem.restoreLives)
            lives.setLivesToMax();
        if (rewardItem.unlimitedLivesfor > 0)
            lives.setUnlimitedLives(IRewardApplicator.roundUp(getMultiplier() * rewardItem.unlimitedLivesfor));
    }
}
