using System.Numerics;

namespace Velmora.Game.Core.Tasks;

/// <summary>A curve through space, by two ends and two points that pull at it: the paths of flying coins, birds and dust.</summary>
public sealed class Bezier
{
    public Vector3 startPoint;
    public Vector3 firstHelpPoint = new(0, 0, 1);
    public Vector3 secondHelpPoint = new(1, 0, 1);
    public Vector3 endPoint = new(1, 0, 0);

    /// <summary>The point at a part of the way, 0 to 1.</summary>
    public Vector3 Evaluate(float t)
    {
        var rest = 1 - t;
        return rest * rest * rest * startPoint + 3 * rest * rest * t * firstHelpPoint
            + 3 * rest * t * t * secondHelpPoint + t * t * t * endPoint;
    }

    public void setPoints(Vector3 sPoint, Vector3 ePoint)
    {
        startPoint = sPoint;
        endPoint = ePoint;
    }

    public void updateEndPoint(Vector3 ePointPoint) => endPoint = ePointPoint;

    /// <summary>So many points, at least one, along the curve between two ends. The last one is exactly the end.</summary>
    public Vector3[] getPath(Vector3 startPoint, Vector3 endPoint, int numPoints) => getPath(startPoint, endPoint, new Vector3[numPoints]);

    /// <summary>Fills an array with points along the curve between two ends, the last one exactly at the end, and hands it back.</summary>
    public Vector3[] getPath(Vector3 startPoint, Vector3 endPoint, Vector3[] points)
    {
        setPoints(startPoint, endPoint);
        for (var i = 0; i < points.Length - 1; i++)
            points[i] = Evaluate(i / (float)(points.Length - 1));
        points[^1] = endPoint;
        return points;
    }

    /// <summary>An arc in the plane. A positive height bends it upwards, whichever way it runs.</summary>
    /// <param name="P0">Where it begins.</param>
    /// <param name="P2">Where it ends.</param>
    /// <param name="height">How far from the straight line the point lies that pulls at the arc.</param>
    /// <param name="resolution">The number of pieces, one less than that of the points.</param>
    public static Vector3[] getBezierCurvePoints(Vector2 P0, Vector2 P2, float height, int resolution)
    {
        var along = P2 - P0;
        var length = along.Length();
        var normal = length > 0.00001f ? new Vector2(-along.Y, along.X) / length : Vector2.Zero;
        var side = P0.X < P2.X ? 1 : -1;
        var middle = (P0 + P2) / 2 + side * height * normal;
        var points = new Vector3[resolution + 1];
        for (var i = 0; i <= resolution; i++)
            points[i] = new Vector3(calculateQuadraticBezierPoint(i / (float)resolution, P0, middle, P2), 0);
        return points;
    }

    public static Vector2 calculateQuadraticBezierPoint(float t, Vector2 P0, Vector2 P1, Vector2 P2) =>
        (1 - t) * (1 - t) * P0 + 2 * (1 - t) * t * P1 + t * t * P2;

    /// <summary>Cuts a path in two; the point at the cut belongs to both.</summary>
    public static void splitCurve(Vector3[] points, out Vector3[] firstHalf, out Vector3[] secondHalf)
    {
        var cut = points.Length / 2;
        firstHalf = points[..(cut + 1)];
        secondHalf = points[cut..];
    }
}
