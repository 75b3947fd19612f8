/*
 * Supplies the shapes whose match becomes a glider, which initialize in the base class stores for
 * getVariations.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Squares of four, with or without a fifth piece beside them.</summary>
public sealed class JetCombinationPattern : CombinationPatternBase
{
    public override BonusTypes typeToConvert() => BonusTypes.GLIDER;

    /// <summary>
    /// Each shape of five contains the last entry's square, so a search in array order meets the
    /// larger ones first. Their mark lies inside that square, in the middle column of wide shapes
    /// and the middle row of tall ones.
    /// </summary>
    protected override KeyValuePair<GridPosition, GridPosition[]>[] build() =>
    [
        variation(3, 2, (0, 0), mark(1, 0), (2, 0), (0, 1), (1, 1)),
        variation(3, 2, (0, 0), mark(1, 0), (2, 0), (1, 1), (2, 1)),
        variation(3, 2, (0, 0), mark(1, 0), (0, 1), (1, 1), (2, 1)),
        variation(3, 2, mark(1, 0), (2, 0), (0, 1), (1, 1), (2, 1)),
        variation(2, 3, (1, 0), (0, 1), mark(1, 1), (0, 2), (1, 2)),
        variation(2, 3, (0, 0), mark(0, 1), (1, 1), (0, 2), (1, 2)),
        variation(2, 3, (0, 0), (1, 0), (0, 1), mark(1, 1), (1, 2)),
        variation(2, 3, (0, 0), (1, 0), mark(0, 1), (1, 1), (0, 2)),
        variation(2, 2, mark(0, 0), (1, 0), (0, 1), (1, 1)),
    ];
}
