/*
 * Supplies the row and the column that turn into a rainbow bonus.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Lines of five.</summary>
public sealed class RainbowCombinationPattern : CombinationPatternBase
{
    public override BonusTypes typeToConvert() => BonusTypes.RAINBOW;

    /// <summary>
    /// The mark is the middle cell: (2, 0) is stored as (102, 100).
    /// </summary>
    protected override KeyValuePair<GridPosition, GridPosition[]>[] build() =>
    [
        variation(5, 1, (0, 0), (1, 0), mark(2, 0), (3, 0), (4, 0)),
        variation(1, 5, (0, 0), (0, 1), mark(0, 2), (0, 3), (0, 4)),
    ];
}
