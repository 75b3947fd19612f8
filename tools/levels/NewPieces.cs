using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>
/// Where new pieces get to on a field: straight down, to both sides while they slide, and through portals. Whatever else is cleared
/// stays empty.
/// </summary>
public static class NewPieces
{
    private static readonly GridPosition[] _ways = [(0, 1), (-1, 1), (1, 1)];

    /// <summary>The cells that no new piece gets to, once nothing stands in the way any more.</summary>
    public static List<GridPosition> findDryCells(LevelVO level)
    {
        var elements = level.gameField!.ToDictionary(static cell => new GridPosition(cell.x, cell.y), static cell => cell.modifiers ?? []);
        var doors = elements.Keys.Where(cell => Array.Exists(
            elements[cell], static element => element.cellModifierType == CellModifierTypes.FALL_DOOR)).ToList();
        var portals = elements.Keys.Select(cell => (cell, end: elements[cell].Select(static element => element.portalData)
            .FirstOrDefault(static end => end is { isInType: true }))).Where(static pair => pair.end != null)
            .ToDictionary(static pair => pair.cell, static pair => new GridPosition(pair.end!.supporterPosition.x, pair.end.supporterPosition.y));
        return [.. elements.Keys.Except(spread(elements.ContainsKey, doors.Count > 0 ? doors : findTops(elements.Keys), portals))];
    }

    /// <summary>The uppermost cell of each column.</summary>
    public static IEnumerable<GridPosition> findTops(IEnumerable<GridPosition> cells) =>
        cells.GroupBy(static cell => cell.x).Select(static column => column.MinBy(static cell => cell.y));

    /// <summary>All cells that are reached from some.</summary>
    /// <param name="portals">From each entry to its exit.</param>
    public static HashSet<GridPosition> spread(
        Predicate<GridPosition> isCell, IEnumerable<GridPosition> from, IReadOnlyDictionary<GridPosition, GridPosition> portals)
    {
        var reached = from.ToHashSet();
        var open = new Queue<GridPosition>(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in _ways.Select(way => cell + way).Append(portals.GetValueOrDefault(cell, cell)))
                if (isCell(next) && reached.Add(next))
                    open.Enqueue(next);
        }
        return reached;
    }
}
