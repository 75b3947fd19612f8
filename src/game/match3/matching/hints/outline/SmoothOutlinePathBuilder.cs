/*
 * Replaces each right-angled corner of the wrapped builder's outline with a short curve and skips
 * its other points. An empty outline gives an empty path.
 */
using System.Numerics;

namespace Velmora.Game.Match3.Matching.Hints.Outline;

/// <summary>Rounds the corners of another way; the points between them go.</summary>
public sealed class SmoothOutlinePathBuilder(IOutlinePathBuilder outlinePathBuilder, float smooth) : IOutlinePathBuilder
{
    private const int STEPS = 6;

    public List<Vector2> buildPath(List<Rect> cellBoundsList)
    {
        var polygon = outlinePathBuilder.buildPath(cellBoundsList);
        var path = new List<Vector2>();
        for (var i = 0; i < polygon.Count; i++)
        {
            var corner = polygon[i];
            var before = polygon[(i + polygon.Count - 1) % polygon.Count];
            var after = polygon[(i + 1) % polygon.Count];
            if (!isRightAngle(before - corner, after - corner))
                continue;
            // smooth is the share of the way to the neighbouring point at which the curve begins
            // and ends.
            var start = Vector2.Lerp(corner, before, smooth);
            var end = Vector2.Lerp(corner, after, smooth);
            for (var step = 0; step <= STEPS; step++)
            {
                var t = step / (float)STEPS;
                // A quadratic Bezier curve with the corner as control point. With start (0, 0.4),
                // corner (0, 0) and end (0.4, 0), t = 0.5 gives (0.1, 0.1).
                path.Add(Vector2.Lerp(Vector2.Lerp(start, corner, t), Vector2.Lerp(corner, end, t), t));
            }
        }
        return path;
    }

    private static bool isRightAngle(Vector2 a, Vector2 b) => Math.Abs(Vector2.Dot(a, b)) < 1e-4f * a.Length() * b.Length();
}
