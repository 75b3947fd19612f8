namespace Velmora.Game.Economy.Rewards.Ladder;

/// <summary>Remembers the levels whose reward has been granted.</summary>
public interface ILevelRewardHistory
{
    bool isRewardForLevelApplied(int level);

    void markRewardForLevelAsApplied(int level);
}
