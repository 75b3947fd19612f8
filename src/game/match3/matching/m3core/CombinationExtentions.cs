using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.M3Core;

public static class CombinationExtentions
{
    /// <summary>The record of a move, with the pieces where they stand before the swap.</summary>
    public static Combination asCombination(this CombinationPattern pattern, LevelModel levelModel, GemColors color)
    {
        var combination = new Combination { color = color };
        pattern.fill(combination, levelModel);
        return combination;
    }

    /// <summary>Writes the move's cells into a record whose cell list is empty.</summary>
    internal static void fill(this in CombinationPattern pattern, Combination combination, LevelModel levelModel)
    {
        for (var row = 0; row < pattern.dimentions.y; row++)
            for (var column = 0; column < pattern.dimentions.x; column++)
                if ((pattern.pattern[row] >> column & 1) != 0)
                    combination.cells.Add(levelModel.getCell(pattern.startCol + column, pattern.startRow + row)!);
        var from = pattern.getSwitchPosition();
        var to = pattern.getSwitchDestinationPosition();
        combination.switchCell = levelModel.getCell(from.x, from.y);
        combination.targetCell = levelModel.getCell(to.x, to.y);
    }
}
