using System.Numerics;

namespace Velmora.Engine;

/// <summary>Cuts a slice out of the square from 0, 0 to 1, 1, for pictures that fill up in a circle.</summary>
internal static class Sector
{
    /// <summary>Writes the corners of the slice, the middle first, and answers their number.</summary>
    internal static int cut(Fill fill, Span<Vector2> corners)
    {
        var turn = fill.clockwise ? -1 : 1;
        var start = fill.origin * 90 - 90;
        var sweep = fill.amount * 360;
        corners[0] = new Vector2(0.5f, 0.5f);
        corners[1] = onEdge(start);
        var count = 2;
        // The square's own corners lie at odd multiples of 45 degrees from any origin.
        for (var angle = 45f; angle < sweep; angle += 90)
            corners[count++] = onEdge(start + turn * angle);
        corners[count++] = onEdge(start + turn * sweep);
        return count;
    }

    /// <summary>Keeps what lies within the visible part of a picture.</summary>
    internal static int clip(Span<Vector2> corners, int count, Rect visible, Rect part)
    {
        Vector2 low = (visible.min - part.min) / part.size, high = (visible.max - part.min) / part.size;
        Span<Vector2> old = stackalloc Vector2[corners.Length];
        for (var side = 0; side < 4; side++)
        {
            var axis = side / 2;
            var limit = side % 2 == 0 ? low[axis] : high[axis];
            var sign = side % 2 == 0 ? 1 : -1;
            corners[..count].CopyTo(old);
            var kept = 0;
            for (var i = 0; i < count; i++)
            {
                Vector2 from = old[i], to = old[(i + 1) % count];
                float before = (from[axis] - limit) * sign, after = (to[axis] - limit) * sign;
                if (before >= 0)
                    corners[kept++] = from;
                if (before * after < 0)
                    corners[kept++] = Vector2.Lerp(from, to, before / (before - after));
            }
            count = kept;
        }
        return count;
    }

    private static Vector2 onEdge(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        return new Vector2(0.5f + cos * reach, 0.5f + sin * reach);
    }
}
