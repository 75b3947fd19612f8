using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>
/// Where new pieces get to on a field: straight down, to both sides while they slide, and through portals. Whatever else is cleared
/// stays empty.
/// </summary>
public static class NewPieces
{
    private static readonly GridPosition[] _ways = [(0, 1), (-1, 1), (1, 1)];

    private static readonly Dictionary<GridPosition, Directions> _sides = new()
    {
        [(0, 1)] = Directions.DOWN,
        [(0, -1)] = Directions.UP,
        [(-1, 0)] = Directions.LEFT,
        [(1, 0)] = Directions.RIGHT,
    };

    /// <summary>The cells that no new piece gets to, once nothing stands in the way any more but walls.</summary>
    public static List<GridPosition> findDryCells(LevelVO level)
    {
        var cells = level.gameField!.ToDictionary(static cell => cell.gridPosition);
        var doors = cells.Keys.Where(cell => cells[cell].hasCellModifier(CellModifierTypes.FALL_DOOR)).ToList();
        return [.. cells.Keys.Except(spread(cells.ContainsKey, doors.Count > 0 ? doors : findTops(cells.Keys), findPortals(level), leads))];

        // A piece slides beside the corner or below it.
        bool leads(GridPosition from, GridPosition to) =>
            isOpen(from, (to.x, from.y)) && isOpen((to.x, from.y), to) || isOpen(from, (from.x, to.y)) && isOpen((from.x, to.y), to);

        bool isOpen(GridPosition from, GridPosition to) => !hasWall(from, to - from) && !hasWall(to, from - to);

        bool hasWall(GridPosition cell, GridPosition way) =>
            _sides.TryGetValue(way, out var side) && cells.TryGetValue(cell, out var found) && found.cellWalls.HasFlag(side);
    }

    /// <summary>From each entry to its exit.</summary>
    public static Dictionary<GridPosition, GridPosition> findPortals(LevelVO level) => level.gameField!
        .Select(static cell => (cell, end: (cell.modifiers ?? []).Select(static element => element.portalData)
            .FirstOrDefault(static end => end is { isInType: true })))
        .Where(static pair => pair.end != null)
        .ToDictionary(static pair => pair.cell.gridPosition, static pair => pair.end!.supporterPosition.position);

    /// <summary>The uppermost cell of each column.</summary>
    public static IEnumerable<GridPosition> findTops(IEnumerable<GridPosition> cells) =>
        cells.GroupBy(static cell => cell.x).Select(static column => column.MinBy(static cell => cell.y));

    /// <summary>All cells that are reached from some.</summary>
    /// <param name="portals">From each entry to its exit.</param>
    /// <param name="leads">Whether walls leave a way from a cell to one below it.</param>
    public static HashSet<GridPosition> spread(
        Predicate<GridPosition> isCell, IEnumerable<GridPosition> from, IReadOnlyDictionary<GridPosition, GridPosition> portals,
        Func<GridPosition, GridPosition, bool>? leads = null)
    {
        var reached = from.ToHashSet();
        var open = new Queue<GridPosition>(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in _ways.Select(way => cell + way).Where(next => leads?.Invoke(cell, next) != false)
                .Append(portals.GetValueOrDefault(cell, cell)))
                if (isCell(next) && reached.Add(next))
                    open.Enqueue(next);
        }
        return reached;
    }
}
