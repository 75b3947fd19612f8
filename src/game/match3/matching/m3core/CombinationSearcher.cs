using System.Numerics;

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
        Span<int> fitting = stackalloc int[Math.Max(gameField.maxRows, 0)];
        foreach (var pattern in patterns)
        {
            var lastColumn = pattern.getMaxColumnShift(gameField.maxColumns);
            var lastRow = pattern.getMaxRowShift(gameField.maxRows);
            var anywhere = 0;
            for (var row = gameField.firstNotEmptyRow; row <= lastRow; row++)
                anywhere |= fitting[row] = findColumns(gameField, pattern, row);
            for (var column = gameField.firstNotEmptyColumn; column <= lastColumn && anywhere >> column != 0; column++)
                for (var row = gameField.firstNotEmptyRow; row <= lastRow; row++)
                    if ((fitting[row] >> column & 1) != 0)
                        foundPatterns.Add(pattern.shifted(column, row));
        }
    }

    /// <summary>The columns at which a shape fits in a row, all worked out together: bit c for column c.</summary>
    private static int findColumns(in BitwiseGameField gameField, in CombinationPattern pattern, int row)
    {
        var columns = (1 << BitwiseGameField.MAX_COLUMNS) - 1;
        for (var i = 0; i < pattern.pattern.Length && columns != 0; i++)
        {
            var pieces = pattern.pattern[i];
            for (var left = pieces; left != 0; left &= left - 1)
                columns &= gameField.rows[row + i] >> BitOperations.TrailingZeroCount(left);
            for (var left = pieces ^ pattern.assembledPattern[i]; left != 0; left &= left - 1)
                columns &= ~gameField.unmovable[row + i] >> BitOperations.TrailingZeroCount(left);
        }
        return columns;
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
