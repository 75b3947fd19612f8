using Velmora.Game.Match3.Elements.Checks;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Levels;

/// <summary>
/// Where clocks come down by themselves. One that ends beside the ways out is nearly lost, so there has to be one wherever a clock
/// can end.
/// </summary>
public sealed class WaysOut
{
    private readonly LevelPlan _plan;
    private readonly HashSet<GridPosition> _blocked;
    private readonly Dictionary<GridPosition, GridPosition> _portals;
    private readonly Dictionary<int, int> _tops;

    private WaysOut(LevelVO level)
    {
        _plan = new LevelPlan(level);
        _blocked = [.. _plan.listed.Where(static each => CellExtMethods.isBlocking(each.element.cellModifierType))
            .SelectMany(static each => LevelPlan.areaOf(each.cell, each.element))];
        _portals = NewPieces.findPortals(level);
        _tops = NewPieces.findTops(level.gameField!.Select(static cell => cell.gridPosition)).ToDictionary(static cell => cell.x, static cell => cell.y);
    }

    /// <summary>The cells on which a clock can end beside the ways out. None where every foot of the field is one.</summary>
    public static List<GridPosition> findMissing(LevelVO level)
    {
        var ways = new WaysOut(level);
        return ways._plan.all(CellModifierTypes.INGREDIENT_CATCH).Count == 0
            ? []
            : [.. ways.findLandings().Where(cell => !ways._plan.has(cell, CellModifierTypes.INGREDIENT_CATCH))];
    }

    /// <summary>Makes each of those cells a way out.</summary>
    public static void complete(LevelVO level)
    {
        foreach (var cell in findMissing(level))
        {
            var foot = level.gameField!.First(other => other.gridPosition == cell);
            foot.modifiers = [new Modifier { type = (int)CellModifierTypes.INGREDIENT_CATCH, hp = 1 }, .. foot.modifiers ?? []];
        }
    }

    private IEnumerable<GridPosition> findLandings()
    {
        var reached = findSources().ToHashSet();
        var open = new Queue<GridPosition>(reached);
        while (open.TryDequeue(out var cell))
            foreach (var next in findNext(cell))
                if (reached.Add(next))
                    open.Enqueue(next);
        return reached.Where(cell => !_portals.ContainsKey(cell) && !isCell(cell + (0, 1)) && !slidesFrom(cell).Any(isNeverFed));
    }

    /// <summary>The clocks, and every column where more of them fall in.</summary>
    private IEnumerable<GridPosition> findSources() =>
        _plan.cells.Where(static cell => cell.entity?.entityType == EntityTypes.INGREDIENT).Select(static cell => cell.gridPosition)
            .Concat(_plan.level.LT!.Any(static goal => goal.posibleLevelCount > 0)
                ? _tops.Select(static column => new GridPosition(column.Key, column.Value))
                : []);

    private IEnumerable<GridPosition> findNext(GridPosition cell) => _portals.TryGetValue(cell, out var exit)
        ? [exit]
        : new[] { cell + (0, 1) }.Where(isCell).Concat(slidesFrom(cell).Where(isCutOff));

    private IEnumerable<GridPosition> slidesFrom(GridPosition cell) => new[] { cell + (-1, 1), cell + (1, 1) }.Where(isCell);

    private bool isCell(GridPosition cell) => _plan.cellAt(cell) != null;

    /// <summary>Whether something stands over a cell, so that pieces slide in from its sides.</summary>
    private bool isCutOff(GridPosition cell) => isCutOff(cell, _blocked);

    /// <summary>Whether a cell is cut off even once all that can be cleared is gone.</summary>
    private bool isNeverFed(GridPosition cell) => isCutOff(cell, []);

    private bool isCutOff(GridPosition cell, HashSet<GridPosition> blocked)
    {
        while (!_portals.ContainsValue(cell))
        {
            cell += (0, -1);
            if (blocked.Contains(cell) || _portals.ContainsKey(cell))
                return true;
            if (!isCell(cell))
                return cell.y >= _tops[cell.x];
        }
        return false;
    }
}
