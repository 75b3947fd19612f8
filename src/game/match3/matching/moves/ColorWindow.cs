using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Matching.Moves;

/// <summary>
/// Which cells of a field are of one kind, as bits, so that a whole neighbourhood is compared at once. A window shows the cells
/// up to three columns and rows away from its middle, one bit each.
/// </summary>
internal sealed class ColorWindow
{
    private const int REACH = 3;
    private const int SIDE = 2 * REACH + 1;
    private const uint SIDE_BITS = (1 << SIDE) - 1;

    /// <summary>For each column a bit for each row, with room for what lies beyond the edges.</summary>
    private uint[] _columns = [];

    /// <summary>Empties it for a field of that width.</summary>
    public void clear(int width)
    {
        if (_columns.Length == width + 2 * REACH)
            Array.Clear(_columns);
        else
            _columns = new uint[width + 2 * REACH];
    }

    public void add(GridPosition position) => _columns[position.x + REACH] |= 1u << (position.y + REACH);

    /// <summary>What is seen around a position on the field.</summary>
    public ulong around(GridPosition middle)
    {
        var bits = 0ul;
        var columns = _columns.AsSpan(middle.x, SIDE);
        for (var i = 0; i < columns.Length; i++)
            bits |= (ulong)(columns[i] >> middle.y & SIDE_BITS) << i * SIDE;
        return bits;
    }

    /// <summary>The bits of some offsets from the middle; those that are farther away than a window shows have none.</summary>
    public static ulong bitsOf(params ReadOnlySpan<GridPosition> offsets)
    {
        var bits = 0ul;
        foreach (var (x, y) in offsets)
            if (Math.Abs(x) <= REACH && Math.Abs(y) <= REACH)
                bits |= 1ul << ((x + REACH) * SIDE + y + REACH);
        return bits;
    }
}
