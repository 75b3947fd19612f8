namespace Velmora.Game.Match3.Matching.M3Core;

/// <summary>Finds the places where a move shape fits the pieces of one colour. Walls are the caller's business.</summary>
public static class CombinationSearcher
{
    /// <summary>Whether a placed shape fits: all its pieces are there, and both swapped cells can move.</summary>
    public static bool findCombination(in BitwiseGameField gameField, in CombinationPattern pattern) =>
        fits(gameField, pattern, pattern.startCol, pattern.startRow);

    /// <summary>Adds every placement that fits: shape by shape, columns from the left, rows from the top.</summary>
    public static void findAllPatterns(in BitwiseGameField gameField, List<CombinationPattern> patterns, List<CombinationPattern> foundPatterns)
    {
        foreach (var pattern in patterns)
        {
            var lastColumn = pattern.getMaxColumnShift(gameField.maxColumns);
            var lastRow = pattern.getMaxRowShift(gameField.maxRows);
            for (var column = gameField.firstNotEmptyColumn; column <= lastColumn; column++)
                for (var row = gameField.firstNotEmptyRow; row <= lastRow; row++)
                    if (fits(gameField, pattern, column, row))
                        foundPatterns.Add(pattern.shifted(column, row));
        }
    }

    private static bool fits(in BitwiseGameField gameField, in CombinationPattern pattern, int column, int row)
    {
        var before = pattern.pattern;
        var after = pattern.assembledPattern;
        for (var i = 0; i < before.Length; i++)
        {
            var pieces = before[i] << column;
            if ((pieces & ~gameField.rows[row + i]) != 0)
                return false;
            if (((before[i] ^ after[i]) << column & gameField.unmovable[row + i]) != 0)
                return false;
        }
        return true;
    }
}
