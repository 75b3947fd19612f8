using Velmora.Game.Account.Progress;
using Velmora.Game.Match3.Boosters;

namespace Velmora.Game.Economy.Rewards.Applicators;

/// <summary>Grants the boosters that are counted.</summary>
public sealed class BoostersRewardApplicator(IPlayerPersistenceManager progress, Func<float> getMultiplier) : IRewardApplicator
{
    public void applyReward(RewardsConfig.RewardItem rewardItem)
    {
        add(PreGameBoosterTypes.ROCKET, rewardItem.preLevelBooster1);
        add(PreGameBoosterTypes.BOMB, rewardItem.preLevelBooster2);
        add(PreGameBoosterTypes.TWO_GLIDERS, rewardItem.preLevelBooster3);
        add(PreGameBoosterTypes.RAINBOW, rewardItem.preLevelBooster4);
        add(InGameBoosterTypes.HAMMER, rewardItem.hammer);
        add(InGameBoosterTypes.GLOVE, rewardItem.dice);
        add(InGameBoosterTypes.FIREWORKS, rewardItem.firework);
        add(InGameBoosterTypes.TRAIN, rewardItem.train);
    }

    private void add(PreGameBoosterTypes type, int count) =>
        progress.player.preGameBoosters.addBoostersByType((int)type, multiplied(count), true);

    private void add(InGameBoosterTypes type, int count) =>
        progress.player.inGameBoosters.addBoostersByType((int)type, multiplied(count), true);

    private int multiplied(int count) => IRewardApplicator.roundUp(getMultiplier() * count);
}
