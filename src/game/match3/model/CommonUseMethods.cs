using static Velmora.Game.Match3.Model.Directions;

namespace Velmora.Game.Match3.Model;

/// <summary>Small things that many parts of the field's rules need.</summary>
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

    /// <summary>Breaks the walls on all four sides of a cell, also those that belong to its neighbours.</summary>
    public static void removeWallsAround(Cell cell)
    {
        cell.removeCellWall(true, true, true, true);
        foreach (var way in LevelModel.onlyDirectionsNeighbourPositionsList)
            cell.getCellByPosition(cell.positionInModel + way)?.removeCellWall(way.x > 0, way.x < 0, way.y > 0, way.y < 0);
    }

    /// <summary>What a bonus is awarded as.</summary>
    public static AwardTypes getAwardType(BonusTypes bonusType) => bonusType switch
    {
        BonusTypes.ROCKET_V or BonusTypes.ROCKET_H => AwardTypes.ROCKET_BONUS,
        BonusTypes.GLIDER => AwardTypes.GLIDER_BONUS,
        BonusTypes.BOMB => AwardTypes.BOMB_BONUS,
        BonusTypes.RAINBOW => AwardTypes.RAINBOW_BONUS,
        _ => AwardTypes.NONE,
    };

    /// <summary>What a match of so many pieces is awarded as.</summary>
    public static AwardTypes getAwardType(int combinationCount) => combinationCount switch
    {
        3 => AwardTypes.MATCH_3,
        4 => AwardTypes.MATCH_4,
        5 => AwardTypes.MATCH_5,
        _ => AwardTypes.NONE,
    };

    /// <summary>Takes cells out of a list, and returns that same list.</summary>
    public static List<Cell> removeExceptCells(List<Cell> initialList, List<Cell> exceptCells)
    {
        initialList.RemoveAll(exceptCells.Contains);
        return initialList;
    }

    /// <summary>Lets two cells exchange their pieces; one of them may have none.</summary>
    public static void swapEntitiesInCells(Cell firstCell, Cell secondCell) =>
        (firstCell.entity, secondCell.entity) = (secondCell.entity, firstCell.entity);
}
