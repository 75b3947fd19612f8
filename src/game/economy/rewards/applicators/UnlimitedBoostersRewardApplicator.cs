using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants minutes in which a booster costs nothing.</summary>
public sealed class UnlimitedBoostersRewardApplicator(IUnlimitedBoostersManager unlimitedBoosters) : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        add(PreGameBoosterTypes.BOMB, rewardItem.unlimitedBomb);
        add(PreGameBoosterTypes.TWO_GLIDERS, rewardItem.unlimitedGlider);
        add(PreGameBoosterTypes.RAINBOW, rewardItem.unlimitedRainbow);
        add(PreGameBoosterTypes.ROCKET, rewardItem.unlimitedRocket);
    }

    private void add(PreGameBoosterTypes type, int minutes)
    {
        if (minutes > 0)
            unlimitedBoosters.setUnlimitedFor(type, minutes * 60, add: true);
    }
}
