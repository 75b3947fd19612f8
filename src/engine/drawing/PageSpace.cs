namespace Velmora.Engine;

/// <summary>Gives out rectangles of a page and takes them back. Each gets the uppermost place that is free.</summary>
internal sealed class PageSpace
{
    // Cells are multiples of this, so that the half-size copies of neighbours don't mix.
    private const int grain = 4;
    // As many as fit into a row's bits.
    private const int mostCells = 128;

    private readonly int _cell;
    private readonly int _rows;
    private readonly UInt128 _columns;

    /// <summary>For each row of cells, a bit for each that is given out.</summary>
    private readonly UInt128[] _taken;

    internal PageSpace(int width, int height)
    {
        _cell = Math.Max((Math.Max(width, height) + mostCells * grain - 1) / (mostCells * grain), 1) * grain;
        _rows = height / _cell;
        _columns = bits(width / _cell);
        _taken = new UInt128[_rows];
        area = width * height;
    }

    /// <summary>How many rectangles are given out.</summary>
    internal int count { get; private set; }

    /// <summary>All of its pixels.</summary>
    internal int area { get; }

    /// <summary>The pixels that are given out.</summary>
    internal int takenArea { get; private set; }

    internal bool tryTake(int width, int height, out int x, out int y)
    {
        var (columns, rows) = (countCells(width), countCells(height));
        for (var top = 0; top + rows <= _rows; top++)
        {
            var free = findStarts(top, columns, rows);
            if (free == 0)
                continue;
            var left = (int)UInt128.TrailingZeroCount(free);
            toggle(left, top, columns, rows);
            count++;
            takenArea += columns * rows * _cell * _cell;
            (x, y) = (left * _cell, top * _cell);
            return true;
        }
        x = y = 0;
        return false;
    }

    internal void giveBack(int x, int y, int width, int height)
    {
        var (columns, rows) = (countCells(width), countCells(height));
        toggle(x / _cell, y / _cell, columns, rows);
        count--;
        takenArea -= columns * rows * _cell * _cell;
    }

    /// <summary>The cells of a row in which so large a rectangle can have its upper left corner.</summary>
    private UInt128 findStarts(int top, int columns, int rows)
    {
        var free = _columns;
        for (var row = top; row < top + rows && free != 0; row++)
            free &= ~_taken[row];
        // Of a free run as long as what has been looked at so far, only the first cells stay.
        for (var length = 1; length < columns && free != 0;)
        {
            var more = Math.Min(length, columns - length);
            free &= free >> more;
            length += more;
        }
        return free;
    }

    private void toggle(int left, int top, int columns, int rows)
    {
        for (var row = top; row < top + rows; row++)
            _taken[row] ^= bits(columns) << left;
    }

    private int countCells(int size) => (size + _cell - 1) / _cell;

    private static UInt128 bits(int count) => count >= mostCells ? UInt128.MaxValue : (UInt128.One << count) - 1;
}
