using System.Numerics;

namespace Velmora.Engine;

/// <summary>A smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    /// <summary>Makes a curve through the keys, which must be in the order of their times.</summary>
    public Curve(params CurveKey[] keys) => _keys = keys;

    /// <summary>Makes a curve through plain points that leaves and reaches each without a corner.</summary>
    public static Curve smooth(params Vector2[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = points[Math.Max(i - 1, 0)];
            var after = points[Math.Min(i + 1, points.Length - 1)];
            var isEnd = i == 0 || i == points.Length - 1;
            var slope = isEnd || after.X <= before.X ? 0 : (after.Y - before.Y) / (after.X - before.X);
            keys[i] = new CurveKey(points[i].X, points[i].Y, slope, slope);
        }
        return new Curve(keys);
    }

    /// <summary>From (0, 0) to (1, 1), slow at both ends.</summary>
    public static Curve easeInOut() => new(new CurveKey(0, 0), new CurveKey(1, 1));

    /// <summary>From (0, 0) to (1, 1) in a straight line.</summary>
    public static Curve linear() => new(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1));

    /// <summary>The keys.</summary>
    public IReadOnlyList<CurveKey> keys => _keys;

    /// <summary>The time of the last key.</summary>
    public float length => _keys.Length == 0 ? 0 : _keys[^1].time;

    /// <summary>The height of the curve at a time.</summary>
    public float evaluate(float time)
    {
        if (_keys.Length == 0)
            return 0;
        if (time <= _keys[0].time)
            return _keys[0].value;
        for (var i = 1; i < _keys.Length; i++)
            if (time < _keys[i].time)
                return between(_keys[i - 1], _keys[i], time);
        return _keys[^1].value;
    }

    private static float between(CurveKey a, CurveKey b, float time)
    {
        if (float.IsInfinity(a.slopeOut) || float.IsInfinity(b.slopeIn))
            return a.value;
        var span = b.time - a.time;
        var t = (time - a.time) / span;
        var t2 = t * t;
        var t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.slopeOut
            + (3 * t2 - 2 * t3) * b.value + (t3 - t2) * span * b.slopeIn;
    }
}
