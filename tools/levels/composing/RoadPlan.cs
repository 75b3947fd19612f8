using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// The waves of the road: after each hard level comes an easy one, and no ten levels go like the ten before. Which levels are bonus and
/// one-shot ones, the configurations say.
/// </summary>
public sealed class RoadPlan
{
    private const int WAVE = 10;

    /// <summary>The hardest ones in each fifty levels.</summary>
    private static readonly int[] _hardest = [0, 20, 40];

    /// <summary>Each begins with a crest, and has its second one elsewhere.</summary>
    private static readonly Band[][] _waves =
    [
        [Band.hard, Band.easy, Band.easy, Band.normal, Band.normal, Band.hard, Band.easy, Band.normal, Band.easy, Band.normal],
        [Band.hard, Band.easy, Band.normal, Band.easy, Band.normal, Band.normal, Band.easy, Band.hard, Band.easy, Band.normal],
        [Band.hard, Band.easy, Band.normal, Band.hard, Band.easy, Band.easy, Band.normal, Band.normal, Band.easy, Band.normal],
        [Band.hard, Band.easy, Band.easy, Band.normal, Band.easy, Band.normal, Band.hard, Band.easy, Band.normal, Band.normal],
    ];

    /// <summary>Between these two, levels grow richer. From then on they stay as rich as a player can take in at one glance.</summary>
    private const int FIRST_COMPOSED = 151;

    private const int RICHEST = 500;

    /// <summary>Goals and kinds of element: from as many to as many. Easy levels stay light, for a rest.</summary>
    private static readonly (double first, double last, double lastEasy) _things = (4, 6.4, 5.2);

    /// <summary>The part of the cells on which something lies.</summary>
    private static readonly (double first, double last, double lastEasy) _fullness = (0, 0.38, 0.26);

    /// <summary>Spreads the levels that have one more evenly among the others.</summary>
    private const double GOLDEN_RATIO = 0.618034;

    private readonly BonusLevelsConfig _bonusLevels;
    private readonly OneShotLevelsConfig _oneShotLevels;

    public RoadPlan()
    {
        using var world = new World();
        var configs = new EmbeddedConfigProvider();
        _bonusLevels = configs.getConfig<BonusLevelsConfig>();
        _oneShotLevels = configs.getConfig<OneShotLevelsConfig>();
    }

    /// <summary>Null for a bonus level.</summary>
    public Band? bandOf(int id) => isBonus(id) ? null
        : _oneShotLevels.isOneShotLevel(new LevelID(id, 0)) ? Band.normal
        : _hardest.Contains(id % 50) ? Band.superHard
        : _waves[id / WAVE % _waves.Length][id % WAVE] is var band && band == Band.hard && id % WAVE > 0 && isBonus(id / WAVE * WAVE + WAVE / 2)
            // A bonus level amid a wave takes the place of its second crest.
            ? Band.normal
            : band;

    /// <summary>How many things there should at least be to mind in a level, as <see cref="LevelKinds.countThings"/> counts them.</summary>
    public int countThings(int id) => (int)(growTo(id, _things) + id * GOLDEN_RATIO % 1);

    /// <summary>How full its field should at least be.</summary>
    public double fullnessOf(int id) => growTo(id, _fullness);

    /// <summary>Slowly at first, for there is still much to meet, and faster towards the end.</summary>
    private double growTo(int id, (double first, double last, double lastEasy) range)
    {
        var way = Math.Clamp((id - FIRST_COMPOSED) / (double)(RICHEST - FIRST_COMPOSED), 0, 1);
        return double.Lerp(range.first, bandOf(id) == Band.easy ? range.lastEasy : range.last, way * way);
    }

    private bool isBonus(int id) => _bonusLevels.isBonusLevel(new LevelID(id, 0));

    public static LevelComplexity complexityOf(Band? band) => band == Band.superHard ? LevelComplexity.TOO_HARD
        : band == Band.hard ? LevelComplexity.HARD
        : band == Band.normal ? LevelComplexity.NORMAL
        : LevelComplexity.EASY;

    /// <summary>How strong elements are, from 0 to 1.</summary>
    public static double hardnessOf(Band? band) => band == Band.superHard ? 1 : band == Band.hard ? 0.8 : band == Band.normal ? 0.4 : 0.1;
}
