using Velmora.Engine;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;
using Velmora.Tools.Bot;

namespace Velmora.Tools.Levels.Composing;

/// <summary>
/// The waves of the road: after each hard level comes an easy one. Which levels are bonus and one-shot ones, the configurations say.
/// </summary>
public sealed class RoadPlan
{
    private const int WAVE = 5;

    /// <summary>The hardest ones in each fifty levels.</summary>
    private static readonly int[] _hardest = [0, 20, 40];

    /// <summary>Two waves.</summary>
    private static readonly Band[] _bands =
    [
        Band.hard, Band.easy, Band.easy, Band.normal, Band.normal,
        Band.hard, Band.easy, Band.normal, Band.easy, Band.normal,
    ];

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
    public Band? bandOf(int id) => _bonusLevels.isBonusLevel(new LevelID(id, 0)) ? null
        : _oneShotLevels.isOneShotLevel(new LevelID(id, 0)) ? Band.normal
        : id % WAVE == 0 && _hardest.Contains(id % 50) ? Band.superHard
        : _bands[id % _bands.Length];

    public static LevelComplexity complexityOf(Band? band) => band == Band.superHard ? LevelComplexity.TOO_HARD
        : band == Band.hard ? LevelComplexity.HARD
        : band == Band.normal ? LevelComplexity.NORMAL
        : LevelComplexity.EASY;

    /// <summary>How strong elements are, from 0 to 1.</summary>
    public static double hardnessOf(Band? band) => band == Band.superHard ? 1 : band == Band.hard ? 0.8 : band == Band.normal ? 0.4 : 0.1;
}
