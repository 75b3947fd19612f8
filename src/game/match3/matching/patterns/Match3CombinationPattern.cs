using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Lines of three and the plus: a match that is only destroyed.</summary>
public sealed class Match3CombinationPattern : CombinationPatternBase
{
    public override BonusTypes typeToConvert() => BonusTypes.SIMPLE;

    protected override KeyValuePair<GridPosition, GridPosition[]>[] build() =>
    [
        variation(3, 1, (0, 0), (1, 0), (2, 0)),
        variation(1, 3, (0, 0), (0, 1), (0, 2)),
        variation(3, 3, (1, 0), (0, 1), (1, 1), (2, 1), (1, 2)),
    ];
}
