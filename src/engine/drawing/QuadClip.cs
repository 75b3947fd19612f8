/*
 * Trims a quad's corners, picture points and colours together, so that what remains looks just as
 * it did before. The visible rectangle is first turned into shares of the part, the units of the
 * quad's picture points. From these come two shares along the quad, start and end, at which places
 * and colours are blended anew.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Cuts a quad down to the part of its picture that lies on a page.</summary>
internal static class QuadClip
{
    /// <summary>Only for quads that show an upright rectangle of their picture; others stay as they are.</summary>
    internal static Quad cut(in Quad quad, Rect visible, Rect part, out bool isEmpty)
    {
        Vector2 low = (visible.min - part.min) / part.size, high = (visible.max - part.min) / part.size;
        Vector2 from = quad.pictureA, to = quad.pictureC;
        isEmpty = false;
        // Start and end are measured per axis, which holds only if B and D share their coordinates
        // with A and C.
        var isUpright = quad.pictureB == new Vector2(from.X, to.Y) && quad.pictureD == new Vector2(to.X, from.Y);
        // A picture without width or height would divide by zero below.
        if (!isUpright || from.X == to.X || from.Y == to.Y || isInside(from, low, high) && isInside(to, low, high))
            return quad;
        // Mirrored quads work too: from 1 to 0 with low 0.25 and high 1 gives start 0 and end
        // 0.75.
        Vector2 start = Vector2.Clamp((Vector2.Clamp(from, low, high) - from) / (to - from), Vector2.Zero, Vector2.One);
        Vector2 end = Vector2.Clamp((Vector2.Clamp(to, low, high) - from) / (to - from), Vector2.Zero, Vector2.One);
        // A picture wholly outside clamps to the same share twice, so nothing is left.
        isEmpty = start.X >= end.X || start.Y >= end.Y;
        return new Quad
        {
            a = place(in quad, start.X, start.Y),
            b = place(in quad, start.X, end.Y),
            c = place(in quad, end.X, end.Y),
            d = place(in quad, end.X, start.Y),
            pictureA = from + (to - from) * start,
            pictureB = from + (to - from) * new Vector2(start.X, end.Y),
            pictureC = from + (to - from) * end,
            pictureD = from + (to - from) * new Vector2(end.X, start.Y),
            colorA = color(in quad, start.X, start.Y),
            colorB = color(in quad, start.X, end.Y),
            colorC = color(in quad, end.X, end.Y),
            colorD = color(in quad, end.X, start.Y),
        };
    }

    private static bool isInside(Vector2 point, Vector2 low, Vector2 high) =>
        point.X >= low.X && point.Y >= low.Y && point.X <= high.X && point.Y <= high.Y;

    private static Vector2 place(in Quad quad, float x, float y) =>
        Vector2.Lerp(Vector2.Lerp(quad.a, quad.d, x), Vector2.Lerp(quad.b, quad.c, x), y);

    private static Color color(in Quad quad, float x, float y) =>
        Color.lerp(Color.lerp(quad.colorA, quad.colorD, x), Color.lerp(quad.colorB, quad.colorC, x), y);
}
