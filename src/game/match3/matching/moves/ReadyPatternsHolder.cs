using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>
/// The finished bonus shapes around an anchor, by the bonus that they make. Rows and columns of four are both kept under
/// ROCKET_H.
/// </summary>
public sealed class ReadyPatternsHolder
{
    /// <summary>All levels read the same shapes.</summary>
    private static readonly ReadyRocketPatterns _rockets = new();
    private static readonly ReadyBombPatterns _bombs = new();
    private static readonly ReadyGliderPatterns _gliders = new();

    private readonly Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> _autofillPatternsHolder = [];
    private readonly Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> _allPatternsHolder = [];

    static ReadyPatternsHolder()
    {
        _rockets.init();
        _bombs.init();
        _gliders.init();
    }

    /// <summary>Fills the tables; must run before anything else.</summary>
    public void init()
    {
        _autofillPatternsHolder.Add(BonusTypes.ROCKET_H, _rockets.patterns);
        _autofillPatternsHolder.Add(BonusTypes.BOMB, _bombs.patterns);
        _allPatternsHolder.Add(BonusTypes.ROCKET_H, _rockets.patterns);
        _allPatternsHolder.Add(BonusTypes.BOMB, _bombs.patterns);
        _allPatternsHolder.Add(BonusTypes.GLIDER, _gliders.patterns);
    }

    /// <summary>The shape that the refill's searcher stands at; none when its index has no such turn.</summary>
    public GridPosition[]? getCombinationPattern(ReadyPatternsSearcher patternsHelper) => find(_allPatternsHolder, patternsHelper);

    public GridPosition[]? getCombinationPatternForAutofill(ReadyPatternsSearcher patternsHelper) => find(_autofillPatternsHolder, patternsHelper);

    public int getNeededPatternCombinationsCount(BonusTypes neededType) => _allPatternsHolder[neededType].Count;

    /// <summary>The holder's own table, which nobody may change.</summary>
    public Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> getCopyOfAllPatterns() => _allPatternsHolder;

    private static GridPosition[]? find(Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> tables, ReadyPatternsSearcher at) =>
        tables[at.currPattern][at.currRandomPatternIndex].GetValueOrDefault(at.currRandomDirection);
}
