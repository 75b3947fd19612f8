using Velmora.Game.Content.Configs;

namespace Velmora.Game.Account.Levels;

/// <summary>Rewards for reaching certain levels.</summary>
[Config(ConfigNames.LEVELS_COMPLETE_CONFIG)]
public sealed class LevelsCompleteConfig : BaseConfig
{
    public List<Item> levels = [];

    /// <summary>For whoever wins the last level that there is; 0 for none.</summary>
    public int lastLevelRewardId;

    public bool hasRewardForLevel(int levelId) => levels.Exists(item => item.levelId == levelId);

    public int getRewardForLevel(int levelId) => levels.Find(item => item.levelId == levelId)?.rewardId ?? 0;

    /// <summary>The reward levels before and after the current level; 1 stands for none.</summary>
    public void getCurrentLevelPair(int currentLevel, out int previous, out int next)
    {
        var sorted = withLevel(currentLevel);
        var at = sorted.IndexOf(currentLevel);
        previous = at == 0 ? 1 : sorted[at - 1];
        next = at + 1 < sorted.Count ? sorted[at + 1] : 1;
    }

    /// <summary>The pair of reward levels before the one around the current level.</summary>
    public void getPreviousLevelPair(int currentLevel, out int previous, out int next)
    {
        getCurrentLevelPair(currentLevel, out var before, out _);
        var sorted = withLevel(currentLevel);
        var at = sorted.IndexOf(before);
        (previous, next) = at > 0 ? (sorted[at - 1], sorted[at]) : (1, sorted[0]);
    }

    private List<int> withLevel(int level)
    {
        var sorted = levels.ConvertAll(item => item.levelId);
        if (!sorted.Contains(level))
            sorted.Add(level);
        sorted.Sort();
        return sorted;
    }

    public sealed class Item
    {
        public int id;
        public int levelId;
        public int rewardId;
    }
}
