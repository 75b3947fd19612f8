/*
 * Picks the edge that the two cells share by comparing columns first and rows second, then looks
 * for a wall on either side of it.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>Tells whether a wall stands between two cells that share a side. Either cell can carry it.</summary>
public sealed class WallInCombinationChecker : BaseComponent
{
    public bool hasWallBetween(int switchPos_X, int switchPos_Y, int neighbPos_X, int neighbPos_Y, LevelModel model)
    {
        // A missing cell gives false, so false does not prove that both cells exist.
        if (model.getCell(switchPos_X, switchPos_Y) is not { } from || model.getCell(neighbPos_X, neighbPos_Y) is not { } to)
            return false;
        if (neighbPos_X < switchPos_X)
            return from.getCellWalls(Directions.LEFT) || to.getCellWalls(Directions.RIGHT);
        if (neighbPos_X > switchPos_X)
            return from.getCellWalls(Directions.RIGHT) || to.getCellWalls(Directions.LEFT);
        // Rows grow downwards, so from (2, 3) to (2, 2) the sides asked are UP and DOWN.
        if (neighbPos_Y < switchPos_Y)
            return from.getCellWalls(Directions.UP) || to.getCellWalls(Directions.DOWN);
        return from.getCellWalls(Directions.DOWN) || to.getCellWalls(Directions.UP);
    }
}
