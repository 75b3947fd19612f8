using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Levels that are played once, for a reward.</summary>
[Config(ConfigNames.ONE_SHOT_LEVELS)]
public sealed class OneShotLevelsConfig : BaseConfig
{
    public List<Level> levels = [];

    public bool isOneShotLevel(LevelID levelId) => find(levelId) != null;

    public bool tryGetRewardId(LevelID levelId, out int rewardId)
    {
        var level = find(levelId);
        rewardId = level?.rewardId ?? 0;
        return level != null;
    }

    private Level? find(LevelID levelId) => levels.Find(one => one.level == levelId.id);

    public sealed class Level
    {
        public int level;
        public int rewardId;
    }
}
