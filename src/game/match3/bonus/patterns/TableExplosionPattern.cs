using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>A blast of a fixed shape around its bonus, whose own cell is no part of it.</summary>
public abstract class TableExplosionPattern(GridPosition[] pattern) : IExplosionPattern
{
    public List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, GemColors partnerColor = GemColors.NONE)
    {
        var area = new List<Cell>(pattern.Length);
        foreach (var offset in pattern)
            if (cellForExplosion.levelModel.getCell(cellForExplosion.positionInModel + offset) is { } cell && cell.canCellBeDamagedByBonus())
                area.Add(cell);
        return area;
    }

    public List<GridPosition> getPatternCoords(Cell cellWithBonus) =>
        [.. pattern.Select(offset => cellWithBonus.positionInModel + offset)];

    /// <summary>A square without its middle, its corners cut off so that no place is further than that many steps away.</summary>
    protected static GridPosition[] roundSquare(int reach, int steps) =>
    [
        .. from y in Enumerable.Range(-reach, 2 * reach + 1)
           from x in Enumerable.Range(-reach, 2 * reach + 1)
           where (x, y) != (0, 0) && Math.Abs(x) + Math.Abs(y) <= steps
           select new GridPosition(x, y),
    ];
}
