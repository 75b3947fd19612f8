using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Bot;

/// <summary>The levels that every player walks through, and how hard each is meant to be.</summary>
public sealed class Road
{
    /// <summary>Up to here hardly anybody has learnt to play carefully.</summary>
    public const int LAST_EARLY = 30;

    private const int LAST_FIRST = 15;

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
        _ when id <= LAST_FIRST => Band.first,
        >= LevelComplexity.HARD when id <= LAST_EARLY => Band.earlyHard,
        _ when id <= LAST_EARLY => Band.early,
        LevelComplexity.TOO_HARD => Band.superHard,
        LevelComplexity.HARD => Band.hard,
        _ when hasLesson(id) => Band.lesson,
        LevelComplexity.NORMAL => Band.normal,
        _ => Band.easy,
    };
}
