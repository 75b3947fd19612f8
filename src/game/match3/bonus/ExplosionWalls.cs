using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.EntityExplosionTypes;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Which walls of a cell each kind of blast tears down.</summary>
public static class ExplosionWalls
{
    private const int BOMB_REACH = 2;

    /// <summary>The walls of a cell that a blast has reached. Only gliders look from where it comes.</summary>
    public static void removeWallByExplosion(Cell? explCell, Cell centralCell, EntityExplosionTypes explType)
    {
        if (explCell == null)
            return;
        var way = explCell.positionInModel - centralCell.positionInModel;
        switch (explType)
        {
            case ROCKET_V:
                explCell.removeCellWall(false, false, true, true);
                break;
            case ROCKET_H:
                explCell.removeCellWall(true, true, false, false);
                break;
            case BOMB or BOMB_BOMB or RAINBOW_RAINBOW or PIE:
                explCell.removeCellWall(true, true, true, true);
                break;
            case JET:
                explCell.removeCellWall(way.x > 0, way.x < 0, way.x == 0 && way.y >= 0, way.x == 0 && way.y < 0);
                break;
            case JET_JET:
                explCell.removeCellWall(way.x >= 0, way.x <= 0, way.y >= 0, way.y <= 0);
                break;
        }
    }

    /// <summary>The walls of the cell in which something goes off. The second kind counts where there is no first.</summary>
    public static void removeCentralCellWallByExplosion(Cell? explCell, EntityExplosionTypes explType, EntityExplosionTypes additionalExplType)
    {
        var type = explType == NONE ? additionalExplType : explType;
        if (type is ROCKET_V or ROCKET_H)
            explCell?.removeCellWall(type == ROCKET_H, type == ROCKET_H, type == ROCKET_V, type == ROCKET_V);
        else if (type is BOMB or JET or ROCKET_ROCKET or ROCKET_BOMB or JET_BOMB or JET_JET or JET_ROCKET or RAINBOW_BOMB or RAINBOW_RAINBOW or BOMB_BOMB)
            explCell?.removeCellWall(true, true, true, true);
    }

    /// <summary>Two bombs leave the walls around their area standing.</summary>
    public static void removeCellWallsByBombAndBomb(Cell cell, Cell centralCell)
    {
        var way = cell.positionInModel - centralCell.positionInModel;
        var (isFarAside, isFarUpOrDown) = (Math.Abs(way.x) > BOMB_REACH, Math.Abs(way.y) > BOMB_REACH);
        if (isFarAside)
            cell.removeCellWall(way.x > 0, way.x < 0, way.y >= 0, way.y <= 0);
        if (isFarUpOrDown)
            cell.removeCellWall(way.x >= 0, way.x <= 0, way.y > 0, way.y < 0);
        if (isFarAside || isFarUpOrDown)
            return;
        var isCorner = Math.Abs(way.x) == BOMB_REACH && Math.Abs(way.y) == BOMB_REACH;
        cell.removeCellWall(!isCorner || way.x > 0, !isCorner || way.x < 0, !isCorner || way.y > 0, !isCorner || way.y < 0);
    }
}
