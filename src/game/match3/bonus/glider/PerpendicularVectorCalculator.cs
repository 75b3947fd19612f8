using System.Numerics;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>Finds points beside a line.</summary>
public static class PerpendicularVectorCalculator
{
    /// <summary>Keeps apart what would otherwise fall together, as for a flight along an axis.</summary>
    private static readonly Vector3 _nudge = new(0.01f);

    private const float LEAST_LENGTH = 0.01f;

    /// <summary>
    /// The point at a distance from the middle of A and B, square to their line, on
    /// the side of C. The origin when the three lie on one line.
    /// </summary>
    public static Vector3 CalculatePerpendicularPoint(Vector3 pointA, Vector3 pointB, Vector3 pointC, float distance)
    {
        pointA += _nudge;
        var line = pointB - pointA;
        var middle = (pointA + pointB) / 2;
        var towardsC = pointC - middle;
        var square = Vector3.Cross(line, Vector3.Cross(line, towardsC));
        if (square.Length() < LEAST_LENGTH)
        {
            Log.warning($"PointA: {pointA}, PointB: {pointB}, PointC: {pointC} are collinear or identical. Returning Vector3.zero.");
            return Vector3.Zero;
        }
        square = Vector3.Normalize(square);
        return middle + (Vector3.Dot(square, towardsC) < 0 ? -square : square) * distance;
    }
}
