using System.Numerics;

namespace Velmora.Game.Match3.Matching.M3Core;

/// <summary>The pieces of one colour as bits: bit x of row y stands for the cell (x, y).</summary>
public struct BitwiseGameField
{
    /// <summary>The widest field.</summary>
    public const int MAX_COLUMNS = 11;

    /// <summary>How many columns and rows the search has to look at.</summary>
    public int maxColumns;
    public int maxRows;

    /// <summary>The pieces that can take part in a match.</summary>
    public int[] rows;

    /// <summary>The cells that can't take part in a swap.</summary>
    public int[] unmovable;

    public int firstNotEmptyRow;
    public int firstNotEmptyColumn;

    public readonly bool isEmpty()
    {
        foreach (var row in rows)
            if (row != 0)
                return false;
        return true;
    }

    /// <summary>Narrows the search to the rectangle that holds the colour's pieces.</summary>
    public void truncate()
    {
        while (maxRows > 0 && rows[maxRows - 1] == 0)
            maxRows--;

        firstNotEmptyRow = 0;
        firstNotEmptyColumn = MAX_COLUMNS;
        for (var y = rows.Length - 1; y >= 0; y--)
            if (rows[y] != 0)
            {
                firstNotEmptyRow = y;
                firstNotEmptyColumn = Math.Min(firstNotEmptyColumn, BitOperations.TrailingZeroCount(rows[y]));
            }

        var columns = 0;
        if (maxColumns >= 1)
            for (var y = 0; y < maxRows; y++)
                columns = Math.Max(columns, getMostLeftBitPosition((uint)rows[y]));
        maxColumns = columns;
    }

    /// <summary>The place of the highest set bit, counted from 1; 0 when none is set.</summary>
    public static int getMostLeftBitPosition(uint valueToCheck) => valueToCheck == 0 ? 0 : BitOperations.Log2(valueToCheck) + 1;

    public readonly string getDimentions() =>
        $"firstNotEmptyCol:{firstNotEmptyColumn} firstNotEmptyRow:{firstNotEmptyRow} maxCol:{maxColumns} maxRows:{maxRows}";

    public override readonly string ToString() => text(rows);

    public readonly string getUnmovablePart() => text(unmovable);

    internal static string rowText(int row) => Convert.ToString(row, 2).PadLeft(MAX_COLUMNS, '0');

    private static string text(int[] rows) => string.Join('\n', Array.ConvertAll(rows, rowText));
}
