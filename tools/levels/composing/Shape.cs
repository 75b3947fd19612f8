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
        var space = _size - other._size;
        // Where there is no middle, the cell on either side of it will do.
        foreach (var x in new[] { space.x / 2, space.x - space.x / 2 })
            foreach (var y in new[] { space.y / 2, space.y - space.y / 2 })
                if (isAlike(other._cells.Count(cell => _cells.Contains(cell + (x, y))))
                    || isAlike(other._cells.Count(cell => _cells.Contains((other._size.x - 1 - cell.x + x, cell.y + y)))))
                    return true;
        return false;

        bool isAlike(int common) => common > ALIKE * (_cells.Count + other._cells.Count - common);
    }
}
