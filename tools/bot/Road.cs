using Velmora.Engine;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Levels;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>The levels that every player walks through, and how hard each is meant to be.</summary>
public sealed class Road
{
    private readonly int _last;
    private readonly BonusLevelsConfig _bonusLevels;
    private readonly HashSet<int> _lessons;

    public Road()
    {
        using var world = new World();
        var configs = new EmbeddedConfigProvider();
        _last = configs.getConfig<LevelsConfig>().maxLevel;
        _bonusLevels = configs.getConfig<BonusLevelsConfig>();
        _lessons = [.. configs.getConfig<TutorialConfig>().tutorial.Keys.Select(key => int.Parse(key.Split('.')[0]))];
    }

    public IEnumerable<int> levels => Enumerable.Range(1, _last);

    public bool hasLesson(int id) => _lessons.Contains(id);

    /// <summary>Null for a bonus level, which can't be lost.</summary>
    public Band? bandOf(int id, LevelVO level) => _bonusLevels.isBonusLevel(new LevelID(id, 0)) ? null : level.levelComplexity switch
    {
        LevelComplexity.TOO_HARD => Band.superHard,
        LevelComplexity.HARD => Band.hard,
        _ when hasLesson(id) => Band.lesson,
        LevelComplexity.NORMAL => Band.normal,
        _ => Band.easy,
    };
}
