using System.Numerics;
using System.Text;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.M3Core;

/// <summary>
/// One move shape at a place on the field. Bit c of a row stands for column <see cref="startCol"/> + c. Copies share the rows,
/// which nobody changes.
/// </summary>
public struct CombinationPattern
{
    public static readonly CombinationPattern Empty;

    public int startRow;
    public int startCol;
    public int startMovableRow;

    /// <summary>Width and height in cells.</summary>
    public readonly GridPosition dimentions;

    /// <summary>The pieces before the swap, one entry a row.</summary>
    public readonly int[] pattern;

    /// <summary>The pieces after the swap.</summary>
    public readonly int[] assembledPattern;

    public CombinationPattern(int width, int[] pattern, int[] assembledPattern)
    {
        dimentions = (width, pattern.Length);
        this.pattern = pattern;
        this.assembledPattern = assembledPattern;
    }

    /// <summary>The shape's pieces in a row of the field.</summary>
    public readonly int getRow(int rowIndex)
    {
        var row = rowIndex - startRow;
        return row < 0 || row >= dimentions.y ? 0 : pattern[row] << startCol;
    }

    /// <summary>The two swapped cells as far as they lie in a row of the field.</summary>
    public readonly int getMovablePart(int rowIndex)
    {
        var row = rowIndex - startRow;
        return row < 0 || row >= dimentions.y ? 0 : (assembledPattern[row] ^ pattern[row]) << startCol;
    }

    /// <summary>Where the moving piece stands.</summary>
    public readonly GridPosition getSwitchPosition() => firstOnlyIn(pattern, assembledPattern);

    /// <summary>Where the moving piece goes.</summary>
    public readonly GridPosition getSwitchDestinationPosition() => firstOnlyIn(assembledPattern, pattern);

    /// <summary>The pieces before the swap, the moving one included, rows from the top.</summary>
    public readonly IEnumerable<GridPosition> getNeighbors()
    {
        for (var row = 0; row < dimentions.y; row++)
            for (var column = 0; column < dimentions.x; column++)
                if ((pattern[row] >> column & 1) != 0)
                    yield return (startCol + column, startRow + row);
    }

    public readonly CombinationPattern shifted(int col, int row)
    {
        var copy = this;
        copy.startCol = col;
        copy.startRow = row;
        return copy;
    }

    public readonly int getEndRow() => startRow + dimentions.y - 1;

    public readonly int getEndCol() => startCol + dimentions.x - 1;

    public readonly int getMaxColumnShift(int maxColumn) => maxColumn - dimentions.x;

    public readonly int getMaxRowShift(int maxRow) => maxRow - dimentions.y;

    public override readonly string ToString()
    {
        var text = new StringBuilder().Append('0', startRow * BitwiseGameField.MAX_COLUMNS);
        foreach (var row in pattern ?? [])
            text.Append(BitwiseGameField.rowText(row));
        return text.ToString();
    }

    private readonly GridPosition firstOnlyIn(int[] rows, int[] others)
    {
        for (var row = 0; row < dimentions.y; row++)
        {
            var only = rows[row] & ~others[row];
            if (only != 0)
                return (startCol + BitOperations.Log2((uint)only), startRow + row);
        }
        return (startCol, startRow);
    }
}
