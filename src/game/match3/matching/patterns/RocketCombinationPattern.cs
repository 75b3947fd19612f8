using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Lines of four. The comparer turns the column into a horizontal rocket.</summary>
public sealed class RocketCombinationPattern : CombinationPatternBase
{
    public override BonusTypes typeToConvert() => BonusTypes.ROCKET_V;

    protected override KeyValuePair<GridPosition, GridPosition[]>[] build() =>
    [
        variation(4, 1, (0, 0), mark(1, 0), (2, 0), (3, 0)),
        variation(1, 4, (0, 0), mark(0, 1), (0, 2), (0, 3)),
    ];
}
