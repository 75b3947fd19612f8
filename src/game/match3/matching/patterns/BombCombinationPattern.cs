/*
 * Supplies the shapes in 3 by 3 boxes whose match becomes a bomb; the base class calls build from
 * initialize, and getVariations is empty before that.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Five pieces as a T, an L or a plus.</summary>
public sealed class BombCombinationPattern : CombinationPatternBase
{
    public override BonusTypes typeToConvert() => BonusTypes.BOMB;

    /// <summary>
    /// The marked cell is where the lines meet, as (1, 0) in the first T, stored as (101, 100).
    /// Only the plus differs: it marks its top arm, not its centre.
    /// </summary>
    protected override KeyValuePair<GridPosition, GridPosition[]>[] build() =>
    [
        variation(3, 3, (0, 0), mark(1, 0), (2, 0), (1, 1), (1, 2)),
        variation(3, 3, (1, 0), (1, 1), mark(1, 2), (0, 2), (2, 2)),
        variation(3, 3, (0, 0), mark(0, 1), (0, 2), (1, 1), (2, 1)),
        variation(3, 3, (0, 1), (1, 1), mark(2, 1), (2, 0), (2, 2)),
        variation(3, 3, mark(0, 0), (0, 1), (0, 2), (1, 0), (2, 0)),
        variation(3, 3, (2, 0), (2, 1), mark(2, 2), (1, 2), (0, 2)),
        variation(3, 3, (0, 0), (0, 1), mark(0, 2), (1, 2), (2, 2)),
        variation(3, 3, (0, 0), (1, 0), mark(2, 0), (2, 1), (2, 2)),
        variation(3, 3, (0, 1), mark(1, 0), (1, 1), (1, 2), (2, 1)),
    ];
}
