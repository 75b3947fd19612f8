using static Velmora.Game.Match3.Model.Directions;

namespace Velmora.Game.Match3.Model;

/// <summary>Small questions that many parts of the field's rules ask.</summary>
public static class CommonUseMethods
{
    /// <summary>Whether a wall stands between two neighbouring cells, on the side of either.</summary>
    public static bool isWallOnPath(Cell from, Cell to)
    {
        if (from.isRightTo(to))
            return from.getCellWalls(LEFT) || to.getCellWalls(RIGHT);
        if (from.isLeftTo(to))
            return from.getCellWalls(RIGHT) || to.getCellWalls(LEFT);
        if (from.isBelowTo(to))
            return from.getCellWalls(UP) || to.getCellWalls(DOWN);
        return from.isAboveTo(to) && (from.getCellWalls(DOWN) || to.getCellWalls(UP));
    }
}
