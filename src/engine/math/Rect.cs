using System.Numerics;

namespace Velmora.Engine;

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    /// <summary>The lower left corner.</summary>
    public Vector2 min => new(x, y);

    /// <summary>The upper right corner.</summary>
    public Vector2 max => new(x + width, y + height);

    /// <summary>The middle.</summary>
    public Vector2 center => new(x + width / 2, y + height / 2);

    /// <summary>Width and height.</summary>
    public Vector2 size => new(width, height);

    /// <summary>The rectangle between two corners.</summary>
    public static Rect fromCorners(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>Whether the point lies inside or on the edge.</summary>
    public bool contains(Vector2 point) => point.X >= x && point.Y >= y && point.X <= x + width && point.Y <= y + height;

    /// <summary>Whether the two share any area.</summary>
    public bool overlaps(Rect other) =>
        x < other.x + other.width && other.x < x + width && y < other.y + other.height && other.y < y + height;

    /// <summary>The smallest upright rectangle that holds it once a matrix has moved it.</summary>
    public Rect movedBy(Matrix3x2 matrix)
    {
        var middle = Vector2.Transform(center, matrix);
        var half = size / 2;
        var reach = new Vector2(
            MathF.Abs(half.X * matrix.M11) + MathF.Abs(half.Y * matrix.M21),
            MathF.Abs(half.X * matrix.M12) + MathF.Abs(half.Y * matrix.M22));
        return new Rect(middle.X - reach.X, middle.Y - reach.Y, reach.X * 2, reach.Y * 2);
    }

    /// <summary>The smallest rectangle around both.</summary>
    public Rect union(Rect other) => fromCorners(Vector2.Min(min, other.min), Vector2.Max(max, other.max));

    /// <summary>What both share; empty where they don't meet.</summary>
    public Rect intersect(Rect other)
    {
        var low = Vector2.Max(min, other.min);
        return fromCorners(low, Vector2.Max(low, Vector2.Min(max, other.max)));
    }
}
