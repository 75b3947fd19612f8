using Velmora.Game.Match3.Matching.M3Core;

namespace Velmora.Spare.Match3;

public static class CombinationPatternExtenstions
{
    /// <summary>Every place of a shape inside a field of that size.</summary>
    public static IEnumerable<CombinationPattern> getAllVariations(this CombinationPattern pattern, int maxCol, int maxRow)
    {
        for (var row = 0; row <= pattern.getMaxRowShift(maxRow); row++)
            for (var column = 0; column <= pattern.getMaxColumnShift(maxCol); column++)
                yield return pattern.shifted(column, row);
    }
}
