using System.Numerics;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>Ways along a circle through three points.</summary>
public static class CircleTrajectory
{
    private const float NEARLY_ZERO = 1e-6f;

    /// <summary>Evenly spread points from one place to another, past the middle one.</summary>
    public static Vector2[] CalculateTrajectory(Vector2 point1, Vector2 point2, Vector2 midPoint, int pointCount)
    {
        var center = FindCircleCenter(point1, point2, midPoint);
        var radius = Vector2.Distance(point1, center);
        var start = angleOf(point1 - center);
        var sweep = CalculateTotalAngle(start, angleOf(point2 - center), angleOf(midPoint - center));
        var points = new Vector2[pointCount];
        for (var i = 0; i < pointCount; i++)
            points[i] = pointAt(center, radius, start + sweep * i / (pointCount - 1));
        return points;
    }

    /// <summary>The middle between the first two when all lie on one line: the way is then half a circle.</summary>
    public static Vector2 FindCircleCenter(Vector2 point1, Vector2 point2, Vector2 point3)
    {
        var twice = 2 * (point1.X * (point2.Y - point3.Y) + point2.X * (point3.Y - point1.Y) + point3.X * (point1.Y - point2.Y));
        if (Math.Abs(twice) < NEARLY_ZERO)
            return (point1 + point2) / 2;
        var (square1, square2, square3) = (point1.LengthSquared(), point2.LengthSquared(), point3.LengthSquared());
        return new Vector2(
            square1 * (point2.Y - point3.Y) + square2 * (point3.Y - point1.Y) + square3 * (point1.Y - point2.Y),
            square1 * (point3.X - point2.X) + square2 * (point1.X - point3.X) + square3 * (point2.X - point1.X)) / twice;
    }

    /// <summary>How far to turn from the first angle to the second, past the middle one; positive against the clock.</summary>
    public static float CalculateTotalAngle(float angle1, float angle2, float midAngle)
    {
        var againstTheClock = NormalizeAngle(angle2 - angle1);
        return NormalizeAngle(midAngle - angle1) < againstTheClock ? againstTheClock : -NormalizeAngle(angle1 - angle2);
    }

    /// <summary>An angle as one between 0 and a full turn.</summary>
    public static float NormalizeAngle(float angle) => (angle % MathF.Tau + MathF.Tau) % MathF.Tau;

    internal static float angleOf(Vector2 way) => NormalizeAngle(MathF.Atan2(way.Y, way.X));

    internal static Vector2 pointAt(Vector2 center, float radius, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return center + radius * new Vector2(cos, sin);
    }
}
