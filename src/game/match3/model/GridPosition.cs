namespace Velmora.Game.Match3.Model;

/// <summary>A place on the field, or the way from one place to another. Column 0 is on the left, row 0 on top.</summary>
public readonly record struct GridPosition(int x, int y)
{
    public static GridPosition operator +(GridPosition a, GridPosition b) => new(a.x + b.x, a.y + b.y);

    public static GridPosition operator -(GridPosition a, GridPosition b) => new(a.x - b.x, a.y - b.y);

    public static implicit operator GridPosition((int x, int y) pair) => new(pair.x, pair.y);

    public override string ToString() => $"({x},{y})";
}
