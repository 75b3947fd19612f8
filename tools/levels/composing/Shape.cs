using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels.Composing;

/// <summary>The cells of a field, whatever lies on them.</summary>
public sealed class Shape
{
    /// <summary>From this part of common cells on, two fields look the same.</summary>
    private const double ALIKE = 0.88;

    private readonly HashSet<GridPosition> _cells;
    private readonly GridPosition _size;

    public Shape(IEnumerable<GridPosition> cells)
    {
        var all = cells.ToList();
        var corner = new GridPosition(all.Min(static cell => cell.x), all.Min(static cell => cell.y));
        _cells = [.. all.Select(cell => cell - corner)];
        _size = (_cells.Max(static cell => cell.x) + 1, _cells.Max(static cell => cell.y) + 1);
    }

    public static Shape of(LevelVO level) => new(level.gameField!.Select(static cell => cell.gridPosition));

    /// <summary>Whether the two look the same when one lies in the middle of the other, perhaps seen in a mirror.</summary>
    public bool isLike(Shape other)
    {
        var move = new GridPosition((_size.x - other._size.x) / 2, (_size.y - other._size.y) / 2);
        return isAlike(other._cells.Count(cell => _cells.Contains(cell + move)))
            || isAlike(other._cells.Count(cell => _cells.Contains((other._size.x - 1 - cell.x + move.x, cell.y + move.y))));

        bool isAlike(int common) => common > ALIKE * (_cells.Count + other._cells.Count - common);
    }
}
