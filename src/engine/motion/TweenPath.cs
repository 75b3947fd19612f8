using System.Numerics;

namespace Velmora.Engine;

/// <summary>A line through points in space that can be walked at constant speed.</summary>
public sealed class TweenPath
{
    private readonly Vector3[] _line;
    private readonly float[] _reached;
    private readonly float[] _waypoints;

    /// <summary>
    /// Lays the line from a start through the points; <paramref name="resolution"/> is the
    /// number of straight bits for each curved piece.
    /// </summary>
    public TweenPath(Vector3 start, ReadOnlySpan<Vector3> points, PathKind kind = PathKind.Straight, int resolution = 10)
    {
        var line = new List<Vector3> { start };
        var ends = new List<int> { 0 };
        if (kind == PathKind.Bezier)
        {
            for (var i = 0; i + 2 < points.Length; i += 3)
            {
                var from = line[^1];
                for (var step = 1; step <= resolution; step++)
                    line.Add(bezier(from, points[i], points[i + 1], points[i + 2], step / (float)resolution));
                ends.Add(line.Count - 1);
            }
        }
        else
        {
            for (var i = 0; i < points.Length; i++)
            {
                if (kind == PathKind.Curved)
                {
                    var from = i == 0 ? start : points[i - 1];
                    var before = i == 0 ? from - (points[0] - from) : i == 1 ? start : points[i - 2];
                    var after = i + 1 < points.Length ? points[i + 1] : points[i] + (points[i] - from);
                    for (var step = 1; step < resolution; step++)
                        line.Add(catmullRom(before, from, points[i], after, step / (float)resolution));
                }
                line.Add(points[i]);
                ends.Add(line.Count - 1);
            }
        }
        _line = line.ToArray();
        _reached = new float[_line.Length];
        for (var i = 1; i < _line.Length; i++)
            _reached[i] = _reached[i - 1] + Vector3.Distance(_line[i - 1], _line[i]);
        _waypoints = ends.ConvertAll(end => _reached[end]).ToArray();
    }

    /// <summary>The length of the whole line.</summary>
    public float length => _reached[^1];

    /// <summary>The place after a share of the way, 0 to 1; shares beyond go straight on.</summary>
    public Vector3 at(float share)
    {
        var i = pieceAt(share, out var done);
        return i == 0 ? _line[0] : _line[i - 1] + (_line[i] - _line[i - 1]) * done;
    }

    /// <summary>The direction in which the line runs after a share of the way.</summary>
    public Vector3 directionAt(float share)
    {
        var i = pieceAt(share, out _);
        return i == 0 ? Vector3.Zero : _line[i] - _line[i - 1];
    }

    /// <summary>The number of the last waypoint passed after a share of the way; the start is 0.</summary>
    public int waypointAt(float share)
    {
        var way = share * length + length * 1e-5f;
        var passed = 0;
        while (passed + 1 < _waypoints.Length && (_waypoints[passed + 1] <= way || share >= 1))
            passed++;
        return passed;
    }

    private int pieceAt(float share, out float done)
    {
        done = 0;
        if (length <= 0)
            return _line.Length > 1 ? lastPiece(out done) : 0;
        var way = share * length;
        var i = Array.BinarySearch(_reached, way);
        i = Math.Clamp(i < 0 ? ~i : i, 1, _line.Length - 1);
        while (i + 1 < _line.Length && _reached[i] <= _reached[i - 1])
            i++;
        while (i > 1 && _reached[i] <= _reached[i - 1])
            i--;
        done = (way - _reached[i - 1]) / (_reached[i] - _reached[i - 1]);
        return i;
    }

    private int lastPiece(out float done)
    {
        done = 1;
        return _line.Length - 1;
    }

    private static Vector3 bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var u = 1 - t;
        return a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
    }

    private static Vector3 catmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}
