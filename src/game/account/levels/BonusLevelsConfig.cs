using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Levels that pay a fixed amount of crystals.</summary>
[Config(ConfigNames.BONUS_LEVELS_CONFIG)]
public sealed class BonusLevelsConfig : BaseConfig
{
    public List<BonusLevel> levels = [];
    public Constants constants = new();

    public bool isBonusLevel(LevelID levelId) => levels.Exists(one => one.level == levelId.id);

    public int getCrystalsReward() => constants.crystal;

    public sealed class BonusLevel
    {
        public int id;
        public int level;
    }

    public sealed class Constants
    {
        public int crystal;
    }
}
