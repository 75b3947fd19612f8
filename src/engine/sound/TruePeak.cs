using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Finds how far a sound swings between its samples too, where a loudspeaker goes and no
/// sample shows it: four times as fine, after ITU-R BS.1770.
/// </summary>
public sealed class TruePeak
{
    /// <summary>How many frames later a peak is noticed.</summary>
    public const int delay = taps / 2;

    private const int taps = 12;

    /// <summary>The points a quarter and a half of the way to the next sample; the others are their mirror images.</summary>
    private static readonly float[] _quarter =
        [0.0017089844f, 0.010986328f, -0.019653320f, 0.033203125f, -0.059448242f, 0.13732910f, 0.97216797f, -0.10229492f, 0.047607422f,
            -0.026611328f, 0.014892578f, -0.0083007813f];
    private static readonly float[] _half =
        [-0.029174805f, 0.029296875f, -0.051757813f, 0.089111328f, -0.16650391f, 0.46508789f, 0.77978516f, -0.20031738f, 0.1015625f,
            -0.058227539f, 0.033081055f, -0.018920898f];

    /// <summary>What each sample adds to the four points.</summary>
    private static readonly Vector4[] _shares =
        [.. Enumerable.Range(0, taps).Select(static i => new Vector4(_quarter[i], _half[i], _half[taps - 1 - i], _quarter[taps - 1 - i]))];

    // Everything is kept twice, so that the last samples always lie in one row.
    private readonly float[] _last = new float[taps * 2];
    private int _next;

    /// <summary>
    /// Takes one more sample of one ear; returns the highest swing around the one that came <see cref="delay"/> samples ago.
    /// </summary>
    public float add(float sample)
    {
        _last[_next] = _last[_next + taps] = sample;
        _next = _next + 1 == taps ? 0 : _next + 1;
        var row = _last.AsSpan(_next, taps);
        var points = Vector4.Zero;
        var shares = _shares;
        for (var i = 0; i < row.Length; i++)
            points += shares[i] * row[i];
        points = Vector4.Abs(points);
        return Math.Max(Math.Max(points.X, points.Y), Math.Max(points.Z, points.W));
    }
}
