namespace Velmora.Game.Match3.Fill;

/// <summary>A position or an offset, compared without boxing.</summary>
public readonly struct FastVector2Int
{
    public readonly int x;
    public readonly int y;

    public FastVector2Int(int newX, int newY)
    {
        x = newX;
        y = newY;
    }

    public bool Equals(int other_x, int other_y) => x == other_x && y == other_y;
}
