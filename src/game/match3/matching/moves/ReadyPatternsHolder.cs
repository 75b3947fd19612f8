using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>
/// The finished bonus shapes around an anchor, by the bonus that they make. Rows and columns of four are both kept under
/// ROCKET_H.
/// </summary>
public sealed class ReadyPatternsHolder
{
    private readonly Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> _autofillPatternsHolder = [];
    private readonly Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, GridPosition[]>>> _allPatternsHolder = [];

    /// <summary>Builds the tables; must run before anything else.</summary>
    public void init()
    {
        var bombs = new ReadyBombPatterns();
        bombs.init();
        var rockets = new ReadyRocketPatterns();
        rockets.init();
        var gliders = new ReadyGliderPatterns();
        gliders.init();

        _autofillPatternsHolder.Add(BonusTypes.ROCKET_H, rockets.patterns);
        _autofillPatternsHolder.Add(BonusTypes.BOMB, bombs.patterns);
        _allPatternsHolder.Add(BonusTypes.ROCKET_H, rockets.patterns);
        _allPatternsHolder.Add(BonusTypes.BOMB, bombs.patterns);
        _allPatternsHolder.Add(BonusTypes.GLIDER, gliders.patterns);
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
