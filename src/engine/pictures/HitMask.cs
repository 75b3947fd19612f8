namespace Velmora.Engine;

/// <summary>A coarse map of where a picture can be touched.</summary>
public sealed class HitMask
{
    private readonly ReadOnlyMemory<byte> _bits;

    /// <summary>Wraps rows of bits, from the top row down, each row beginning with a new byte.</summary>
    public HitMask(int columns, int rows, ReadOnlyMemory<byte> bits)
    {
        if (bits.Length != byteCount(columns, rows))
            throw new ArgumentException($"A mask of {columns} x {rows} has {byteCount(columns, rows)} bytes, not {bits.Length}.",
                nameof(bits));
        this.columns = columns;
        this.rows = rows;
        _bits = bits;
    }

    /// <summary>Number of fields from left to right.</summary>
    public int columns { get; }

    /// <summary>Number of fields from top to bottom.</summary>
    public int rows { get; }

    /// <summary>Whether something is drawn at a point: x to the right and y up, both 0 to 1 over the picture.</summary>
    public bool contains(float x, float y)
    {
        if (!(x >= 0 && x <= 1 && y >= 0 && y <= 1))
            return false;
        var column = Math.Min((int)(x * columns), columns - 1);
        var row = Math.Min((int)((1 - y) * rows), rows - 1);
        return (_bits.Span[row * rowBytes(columns) + column / 8] & (0x80 >> (column % 8))) != 0;
    }

    /// <summary>The size of the bits of a mask.</summary>
    public static int byteCount(int columns, int rows) => rowBytes(columns) * rows;

    internal ReadOnlySpan<byte> bits => _bits.Span;

    private static int rowBytes(int columns) => (columns + 7) / 8;
}
