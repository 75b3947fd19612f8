namespace Velmora.Game.Match3.Fill;

/// <summary>A position or an offset, compared without boxing.</summary>
public readonly record struct FastVector2Int(int x, int y)
{
    public bool Equals(int other_x, int other_y) => x == other_x && y == other_y;
}
