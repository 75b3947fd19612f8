using System.Diagnostics.CodeAnalysis;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Prelevel;

/// <summary>Before which levels which pre-level booster is introduced.</summary>
[Config(ConfigNames.PRELEVEL_TUTORIAL_CONFIG)]
public sealed class PrelevelTutorialConfig : BaseConfig
{
    public List<Step> steps = [];

    /// <summary>The step for exactly this version of a level, else the first one for the level.</summary>
    public bool tryToGetStep(LevelID levelId, [NotNullWhen(true)] out Step? step)
    {
        step = steps.Find(one => one.level == levelId.id && one.version == levelId.version)
            ?? steps.Find(one => one.level == levelId.id);
        return step != null;
    }

    public sealed class Step
    {
        public int level;
        public int version;
        public PreGameBoosterTypes boosterType;
        public string description = "";
    }
}
