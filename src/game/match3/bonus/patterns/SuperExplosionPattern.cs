/*
 * Works out what a pair of swapped bonuses strikes, choosing the shape by the doubleBonusType of
 * the piece in the cell. The patterns of the single bonuses supply the parts, which are joined
 * without duplicates where lines cross. The overload with an explosion type also removes walls, so
 * it changes the field, while the plain one only reads it.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>What two bonuses that were swapped into each other reach together.</summary>
public sealed class SuperExplosionPattern : IExplosionPattern
{
    /// <summary>
    /// The middle cell and its eight neighbours as offsets, used for two gliders and as starting
    /// places for a rocket with a bomb.
    /// </summary>
    private static readonly GridPosition[] _block = [(-1, -1), (0, -1), (1, -1), (-1, 0), (0, 0), (1, 0), (-1, 1), (0, 1), (1, 1)];

    private readonly RocketExplosionPattern _row = new(isVertical: false);
    private readonly RocketExplosionPattern _column = new(isVertical: true);
    private readonly RainbowExplosionPattern _rainbow = new();
    private readonly BombDoubleExplosionPattern _bombs = new();

    public List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, GemColors partnerColor = GemColors.NONE)
    {
        var model = cellForExplosion.levelModel;
        var at = cellForExplosion.positionInModel;
        switch (cellForExplosion.entity?.doubleBonusType)
        {
            case DoubleBonusTypes.ROCKET_BOMB:
                return getThreeRowsAndColumns(model, at);
            case DoubleBonusTypes.ROCKET_ROCKET:
                // Both lines contain the middle cell, and Union keeps it once: on an open field of
                // nine by nine that makes 9 + 9 - 1 = 17 cells.
                return [.. _row.getLine(model, at).Union(_column.getLine(model, at))];
            case DoubleBonusTypes.BOMB_BOMB:
                return _bombs.getExplodeAreaByPattern(cellForExplosion);
            case DoubleBonusTypes.JET_JET:
                return [.. model.getNeighborCells(at, false, true)];
            case DoubleBonusTypes.JET_BOMB or DoubleBonusTypes.JET_ROCKET_H or DoubleBonusTypes.JET_ROCKET_V:
                return [.. model.getNeighborCells(at, false, false)];
            case DoubleBonusTypes.RAINBOW_BOMB or DoubleBonusTypes.RAINBOW_JET or DoubleBonusTypes.RAINBOW_ROCKET:
                // partnerColor plays no part here, because the rainbow chooses the colour from the
                // level's goals.
                return _rainbow.getAreaSparingTargets(model);
            case DoubleBonusTypes.RAINBOW_RAINBOW:
                return [.. model.getAllCells().Where(canBeSwept)];
            default:
                // A cell without a piece, or with one that is no pair, ends here with no cells.
                return [];
        }
    }

    /// <summary>Tears down the walls that a blast of that kind reaches, and answers the cells that it strikes.</summary>
    public List<Cell> getExplodeAreaByPattern(Cell cellForExplosion, EntityExplosionTypes explosionType)
    {
        // The area is settled before any wall falls, and is returned unchanged even when walls are
        // removed on the whole field.
        var area = getExplodeAreaByPattern(cellForExplosion);
        // The strongest blasts leave no wall on the whole field.
        var reached = explosionType is EntityExplosionTypes.RAINBOW_RAINBOW or EntityExplosionTypes.PIE ? cellForExplosion.levelModel.getAllCells() : (IEnumerable<Cell>)area;
        foreach (var cell in reached)
            if (explosionType == EntityExplosionTypes.BOMB_BOMB)
                ExplosionWalls.removeCellWallsByBombAndBomb(cell, cellForExplosion);
            else
                ExplosionWalls.removeWallByExplosion(cell, cellForExplosion, explosionType);
        return area;
    }

    /// <summary>The places between which a pair tears down the walls.</summary>
    public List<GridPosition> getPatternCoords(Cell cellWithBonus)
    {
        // These are bare places, not checked against the field, so near an edge some may lie
        // outside it.
        var at = cellWithBonus.positionInModel;
        return cellWithBonus.entity?.doubleBonusType switch
        {
            DoubleBonusTypes.BOMB_BOMB => [.. _bombs.getPatternCoords(cellWithBonus), at],
            DoubleBonusTypes.JET_JET => [.. _block.Select(offset => at + offset)],
            DoubleBonusTypes.JET_BOMB or DoubleBonusTypes.JET_ROCKET_H or DoubleBonusTypes.JET_ROCKET_V =>
                PatternsOfExplosions.glider.getPatternCoords(cellWithBonus),
            _ => [],
        };
    }

    /// <summary>Two rainbows pass over bare ingredients, and over empty cells in which nothing takes a hit.</summary>
    private static bool canBeSwept(Cell cell) =>
        cell.entity is { } piece ? !piece.isIngredient() || piece.hasAnyModifier() : cell.canTakeDamage(false, false);

    /// <summary>
    /// From middle (4, 4) this gathers rows 3 to 5 and columns 3 to 5, on an open field of nine by
    /// nine 27 + 27 - 9 = 45 cells. Starting from all nine places matters when a piece inside the
    /// block stops rockets: lines that start beyond it still go on outwards.
    /// </summary>
    private List<Cell> getThreeRowsAndColumns(LevelModel model, GridPosition middle)
    {
        IEnumerable<Cell> area = [];
        foreach (var offset in _block)
        {
            var start = middle + offset;
            // Beside an edge the starts outside the field drop out. From corner (0, 0) four
            // remain, giving two rows and two columns. A hole within bounds still serves as a
            // start.
            if (!model.isPositionOutOfBounds(start.x, start.y))
                area = area.Concat(_row.getLine(model, start)).Concat(_column.getLine(model, start));
        }
        // Each row and column is gathered from up to three starts, so without Distinct a cell
        // would be listed, and struck, several times.
        return [.. area.Distinct()];
    }
}
