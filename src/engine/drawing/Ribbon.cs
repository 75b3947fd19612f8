using System.Numerics;

namespace Velmora.Engine;

/// <summary>Draws a band along points, with one joint between neighbours so that no gap shows at bends.</summary>
internal static class Ribbon
{
    /// <summary>One point of a band: its place, half its width there, its colour and how far the picture has run.</summary>
    internal record struct Point(Vector2 place, float halfWidth, Color color, float along);

    /// <summary>Pictures repeat after each whole step of "along".</summary>
    internal static void draw(Painter painter, Sprite? sprite, ReadOnlySpan<Point> points)
    {
        for (var i = 0; i + 1 < points.Length; i++)
        {
            var (from, to) = (points[i], points[i + 1]);
            var direct = to.place - from.place;
            if (direct.LengthSquared() < 1e-12f)
                continue;
            var start = i > 0 ? bend(points[i - 1].place, from.place, to.place) : side(direct);
            var end = i + 2 < points.Length ? bend(from.place, to.place, points[i + 2].place) : side(direct);
            drawPart(painter, sprite, from, to, start, end);
        }
    }

    private static void drawPart(Painter painter, Sprite? sprite, Point from, Point to, Vector2 start, Vector2 end)
    {
        var length = to.along - from.along;
        var edge = sprite == null ? 0 : 1f / sprite.width;
        var at = 0f;
        while (at < 1)
        {
            // Up to the next repetition of the picture.
            var along = from.along + at * length;
            var tile = MathF.Floor(along + 1e-4f);
            var next = length <= 0 ? 1 : Math.Min((tile + 1 - from.along) / length, 1);
            if (next <= at)
                break;
            Vector2 a = Vector2.Lerp(from.place, to.place, at), b = Vector2.Lerp(from.place, to.place, next);
            Vector2 reachA = Vector2.Lerp(start, end, at) * float.Lerp(from.halfWidth, to.halfWidth, at),
                reachB = Vector2.Lerp(start, end, next) * float.Lerp(from.halfWidth, to.halfWidth, next);
            Color colorA = Color.lerp(from.color, to.color, at), colorB = Color.lerp(from.color, to.color, next);
            // The outermost pixels mix with the clear ones beside them, which would show as a line between the pieces.
            float left = Math.Max(along - tile, edge), right = Math.Min(from.along + next * length - tile, 1 - edge);
            painter.draw(sprite, new Quad
            {
                a = a - reachA, b = a + reachA, c = b + reachB, d = b - reachB,
                pictureA = new Vector2(left, 0), pictureB = new Vector2(left, 1), pictureC = new Vector2(right, 1),
                pictureD = new Vector2(right, 0),
                colorA = colorA, colorB = colorA, colorC = colorB, colorD = colorB,
            });
            at = next;
        }
    }

    private static Vector2 side(Vector2 direction)
    {
        direction = Vector2.Normalize(direction);
        return new Vector2(-direction.Y, direction.X);
    }

    private static Vector2 bend(Vector2 before, Vector2 at, Vector2 after)
    {
        if (at == before || after == at)
            return side(after == before ? Vector2.UnitX : after - before);
        Vector2 first = side(at - before), second = side(after - at), middle = first + second;
        // Sharp turns would throw the joint far out.
        return middle.LengthSquared() < 0.2f ? second : middle / Math.Max(Vector2.Dot(middle, second), 0.5f);
    }
}
