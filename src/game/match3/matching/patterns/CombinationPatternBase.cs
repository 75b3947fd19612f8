using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Patterns;

/// <summary>Holds the shapes of a pattern once they are built.</summary>
public abstract class CombinationPatternBase : ICombinationPattern
{
    /// <summary>Added to both coordinates of the cell that gets the bonus.</summary>
    public const int MARK = 100;

    private KeyValuePair<GridPosition, GridPosition[]>[] _data = [];

    public abstract BonusTypes typeToConvert();

    public KeyValuePair<GridPosition, GridPosition[]>[] getVariations() => _data;

    public void initialize() => _data = build();

    protected abstract KeyValuePair<GridPosition, GridPosition[]>[] build();

    protected static KeyValuePair<GridPosition, GridPosition[]> variation(int width, int height, params GridPosition[] cells) =>
        new((width, height), cells);

    protected static GridPosition mark(int x, int y) => (x + MARK, y + MARK);

    internal static bool isMarked(GridPosition offset) => offset.x > MARK / 2;

    internal static GridPosition withoutMark(GridPosition offset) => isMarked(offset) ? (offset.x - MARK, offset.y - MARK) : offset;
}
