using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Checks;

/// <summary>
/// Finds out whether a level has room for a first move: without one it is lost as soon as it begins. Colours don't matter, since the fill
/// and the shuffle see to them.
/// </summary>
public static class FirstMoveChecker
{
    private static readonly GridPosition[] _ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    /// <summary>What has to stand around a place for the piece that comes there to match: rows, columns and squares.</summary>
    private static readonly GridPosition[][] _matches =
    [
        [(1, 0), (2, 0)], [(-1, 0), (1, 0)], [(-2, 0), (-1, 0)], [(0, 1), (0, 2)], [(0, -1), (0, 1)], [(0, -2), (0, -1)],
        [(1, 0), (0, 1), (1, 1)], [(-1, 0), (0, 1), (-1, 1)], [(1, 0), (0, -1), (1, -1)], [(-1, 0), (0, -1), (-1, -1)],
    ];

    public static bool hasMove(LevelPlan plan) => plan.cells.Any(cell =>
        isOpen(plan, cell.gridPosition) && canMove(cell)
        && (cell.entity?.entityType == EntityTypes.BONUS || _ways.Any(way => canMatchAt(plan, cell.gridPosition, way))));

    /// <summary>Whether a piece that takes one step can match there.</summary>
    private static bool canMatchAt(LevelPlan plan, GridPosition from, GridPosition way)
    {
        var to = from + way;
        return canMatch(plan, from) && isOpen(plan, to) && canMove(plan.cellAt(to)!)
            && Array.Exists(_matches,
                match => !match.Contains((-way.x, -way.y)) && Array.TrueForAll(match, offset => canMatch(plan, to + offset)));
    }

    private static bool isOpen(LevelPlan plan, GridPosition at) =>
        plan.cellAt(at) != null && !plan.elementsAt(at).Any(static element => CellExtMethods.isBlocking(element.cellModifierType));

    private static bool canMove(LevelCell cell) =>
        cell.entity is not { } piece || piece.modifiers is null or [] && piece.entityType != EntityTypes.KEY;

    private static bool canMatch(LevelPlan plan, GridPosition at) =>
        isOpen(plan, at) && plan.cellAt(at)!.entity is null or { hasColor: true, hasWindow: false };
}
