namespace Velmora.Game.Economy.Rewards.Ladder;

/// <summary>Where the player stands between two levels that carry a reward; 1 stands for none.</summary>
public record struct LevelRewardProgression(int currentLevel, int startLevel, int nextLevel)
{
    public void setStartLevel(int start) => startLevel = start;
}
