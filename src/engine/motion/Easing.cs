/*
 * Maps a share of the time to a share of the way. evaluate splits the Ease number into a shape and
 * a direction, and uses the curve from rise as it is, mirrored, or as two halves.
 */
namespace Velmora.Engine;

/// <summary>The shapes behind <see cref="Ease"/>.</summary>
public static class Easing
{
    /// <summary>The ease of motions that name none.</summary>
    public const Ease standard = Ease.OutQuad;

    private const float backswing = 1.70158f;

    /// <summary>How much of the way is done after a share of the time; both begin at 0 and end at 1.</summary>
    public static float evaluate(Ease ease, float t)
    {
        if (ease == Ease.Linear)
            return t;
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        // Flash stands after the groups of three and would otherwise come out as shape 10, which
        // rise treats as a bounce.
        if (ease == Ease.Flash)
            return flash(t);
        // Relies on the order of Ease, in, out and in-out after Linear: OutCubic is 8, so shape 2
        // and remainder 1, and t 0.5 gives 1 - 0.125 = 0.875.
        var shape = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => rise(shape, t),
            1 => 1 - rise(shape, 1 - t),
            _ => t < 0.5f ? rise(shape, t * 2) / 2 : 1 - rise(shape, 2 - t * 2) / 2,
        };
    }

    private static float rise(int shape, float t) => shape switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)) - 0.001f * (1 - t),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t * t * ((backswing + 1) * t - backswing),
        8 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - bounce(1 - t),
    };

    /// <summary>
    /// Pieces of one parabola that meet at height 1.
    /// </summary>
    private static float bounce(float t)
    {
        const float strength = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => strength * t * t,
            < 2 / 2.75f => strength * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
            < 2.5f / 2.75f => strength * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
            _ => strength * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
        };
    }

    /// <summary>
    /// Reaches 1 at 0.4, 0.7 and the end, with dips to 0.7 and 0.88 between.
    /// </summary>
    private static float flash(float t) => t switch
    {
        < 0.4f => t / 0.4f,
        < 0.55f => 1 - (t - 0.4f) / 0.15f * 0.3f,
        < 0.7f => 0.7f + (t - 0.55f) / 0.15f * 0.3f,
        < 0.85f => 1 - (t - 0.7f) / 0.15f * 0.12f,
        _ => 0.88f + (t - 0.85f) / 0.15f * 0.12f,
    };
}
