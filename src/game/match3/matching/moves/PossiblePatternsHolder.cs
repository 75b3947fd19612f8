using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>
/// The moves that complete a shape, by the bonus that the shape makes. Here, as in real matches, a column of four makes the
/// horizontal rocket and a row of four the vertical one.
/// </summary>
public static class PossiblePatternsHolder
{
    /// <summary>By kind, index and turn; everything is visited in the order in which it was added.</summary>
    public static readonly Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, PossibleCombination>>> patternsHolder = build();

    public static Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, PossibleCombination>>> getPatterns() => patternsHolder;

    /// <summary>The move that the refill's searcher stands at; none when its index has no such turn.</summary>
    public static PossibleCombination? getCombinationPattern(PossiblePatternsSearcher patternsHelper) =>
        patternsHolder[patternsHelper.currPattern.type][patternsHelper.currRandomPatternIndex].GetValueOrDefault(patternsHelper.currRandomDirection);

    public static int getNeededPatternCombinationsCount(BonusTypes neededType) => patternsHolder[neededType].Count;

    public static Dictionary<int, Dictionary<Directions, PossibleCombination>> getAllMatch3CombinationPattern() => patternsHolder[BonusTypes.SIMPLE];

    private static Dictionary<BonusTypes, Dictionary<int, Dictionary<Directions, PossibleCombination>>> build()
    {
        var fours = new Match4Patterns();
        return new()
        {
            [BonusTypes.SIMPLE] = new Match3Patterns().patterns,
            [BonusTypes.ROCKET_H] = fours.horizontalPatterns,
            [BonusTypes.ROCKET_V] = fours.verticalPatterns,
            [BonusTypes.RAINBOW] = new Match5Patterns().patterns,
            [BonusTypes.GLIDER] = new MatchJetPatterns().patterns,
            [BonusTypes.BOMB] = new MatchBombPatterns().patterns,
        };
    }
}
