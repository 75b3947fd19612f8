using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>The line of a rocket, its own cell first, then either side from the nearest cell outwards.</summary>
public sealed class RocketExplosionPattern(bool isVertical) : IExplosionPattern
{
    public List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, GemColors partnerColor = GemColors.NONE) =>
        getLine(cellForExplosion.levelModel, cellForExplosion.positionInModel);

    public List<GridPosition> getPatternCoords(Cell cellWithBonus) => [];

    /// <summary>The line from any place. A hole sends it out like a cell; a piece that stops rockets is its last cell on that side.</summary>
    public List<Cell> getLine(LevelModel model, GridPosition start)
    {
        var line = new List<Cell>();
        var cell = model.getCell(start);
        if (cell != null)
            line.Add(cell);
        if (cell.isStopRocketPatternSearch())
            return line;
        addSide(model, start, isVertical ? (0, -1) : (-1, 0), line);
        addSide(model, start, isVertical ? (0, 1) : (1, 0), line);
        return line;
    }

    private static void addSide(LevelModel model, GridPosition start, GridPosition step, List<Cell> line)
    {
        for (var at = start + step; !model.isPositionOutOfBounds(at.x, at.y); at += step)
        {
            if (model.getCell(at) is not { } cell || !cell.canCellBeDamagedByBonus())
                continue;
            line.Add(cell);
            if (cell.isStopRocketPatternSearch())
                return;
        }
    }
}
