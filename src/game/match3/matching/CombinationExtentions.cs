namespace Velmora.Game.Match3.Matching;

public static class CombinationExtentions
{
    /// <summary>Whether the match holds the cell at a position; its target cell doesn't count.</summary>
    public static bool hasCell(this Combination combination, int col, int row)
    {
        foreach (var cell in combination.cells)
            if (cell.positionInModel.x == col && cell.positionInModel.y == row)
                return true;
        return false;
    }
}
