namespace Velmora.Game.Economy.Rewards.Ladder;

/// <summary>The ladder of levels that carry a reward, each granted once.</summary>
public interface ILevelRewardManager
{
    void onLevelWin(int level);

    /// <param name="isPreviuosLevelsPair">The step that the player has just climbed, in place of the one ahead.</param>
    LevelRewardProgression getRewardProgression(bool isPreviuosLevelsPair);

    /// <summary>Whether the level just won carries a reward that has not been granted.</summary>
    bool needToShowReward();

    void markRewardAsShownAndApplied();

    /// <summary>The reward of the last such level behind the player.</summary>
    RewardsConfig.RewardItem? getLevelReward();
}
