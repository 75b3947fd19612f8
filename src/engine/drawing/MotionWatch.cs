using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Tells whether anything that the player sees moves, and how fast, by comparing each drawing of the screen with the one before.
/// </summary>
public sealed class MotionWatch
{
    // A pause in an animation is not yet its end.
    private const int drawingsUntilCalm = 12;

    // In a second, on a screen of 1080 lines: what sways no faster looks the same in half the pictures.
    private const float slowPixels = 90;
    private const float slowFading = 255;

    private double _lastTime;
    private bool _hasUnknown;
    private int _same;
    private int _slow;

    /// <summary>Whether the game may rest at a lower rate while the picture stands still.</summary>
    public bool isOn
    {
        get;
        set
        {
            if (field != value)
                _same = 0;
            field = value;
        }
    }

    /// <summary>Whether the last drawings were all the same. False while it is off, and where nothing is drawn.</summary>
    public bool isStill => isOn && _same >= drawingsUntilCalm;

    /// <summary>Whether for some time nothing has moved faster than a leaf sways. False where nothing is drawn.</summary>
    public bool isCalm => _slow >= drawingsUntilCalm;

    /// <summary>Something is about to move. Answers whether the picture stood still until now.</summary>
    internal bool wake()
    {
        var wasStill = isStill;
        _same = _slow = 0;
        return wasStill;
    }

    /// <summary>Something was drawn of which nobody knows whether it moves.</summary>
    internal void addUnknown() => _hasUnknown = true;

    /// <summary>Takes a drawing of the screen and the one before it.</summary>
    internal void compare(DrawList now, DrawList before)
    {
        var time = World.current.clock.realTime;
        var seconds = (float)(time - _lastTime);
        _lastTime = time;
        var isKnown = !_hasUnknown && now.materials == before.materials;
        _hasUnknown = false;
        var isSame = isKnown && isEqual(now.places, before.places) && isEqual(now.texturePoints, before.texturePoints)
            && now.colors.SequenceEqual(before.colors);
        _same = isOn && isSame ? Math.Min(_same + 1, drawingsUntilCalm) : 0;
        // Colours have no smaller steps than one.
        var isSlow = isSame || isKnown && compare(now, before, slowPixels * Screen.height / 1080 * seconds,
            (byte)Math.Clamp(slowFading * seconds, 1, 255));
        _slow = isSlow ? Math.Min(_slow + 1, drawingsUntilCalm) : 0;
    }

    private static bool isEqual(ReadOnlySpan<SKPoint> a, ReadOnlySpan<SKPoint> b) =>
        MemoryMarshal.AsBytes(a).SequenceEqual(MemoryMarshal.AsBytes(b));

    /// <summary>
    /// Whether each quad has a near one in the last drawing. Only those that can hardly be seen may come and go, as a petal does.
    /// </summary>
    private static bool compare(DrawList now, DrawList before, float farthest, byte mostFading)
    {
        ReadOnlySpan<Vector256<float>> places = MemoryMarshal.Cast<SKPoint, Vector256<float>>(now.places),
            oldPlaces = MemoryMarshal.Cast<SKPoint, Vector256<float>>(before.places),
            points = MemoryMarshal.Cast<SKPoint, Vector256<float>>(now.texturePoints),
            oldPoints = MemoryMarshal.Cast<SKPoint, Vector256<float>>(before.texturePoints);
        ReadOnlySpan<Vector128<byte>> colors = MemoryMarshal.Cast<uint, Vector128<byte>>(now.colors),
            oldColors = MemoryMarshal.Cast<uint, Vector128<byte>>(before.colors);
        var (reach, fading) = (Vector256.Create(farthest), Vector128.Create(mostFading));
        int i = 0, j = 0;
        while (i < places.Length || j < oldPlaces.Length)
        {
            if (i < places.Length && j < oldPlaces.Length && points[i] == oldPoints[j]
                && Vector256.LessThanOrEqualAll(Vector256.Abs(places[i] - oldPlaces[j]), reach)
                && Vector128.LessThanOrEqualAll(Vector128.Max(colors[i], oldColors[j]) - Vector128.Min(colors[i], oldColors[j]), fading))
                (i, j) = (i + 1, j + 1);
            else if (i < places.Length && isFaint(colors[i], mostFading))
                i++;
            else if (j < oldPlaces.Length && isFaint(oldColors[j], mostFading))
                j++;
            else
                return false;
        }
        return true;
    }

    private static bool isFaint(Vector128<byte> colors, byte most) =>
        Vector128.LessThanOrEqualAll(colors.AsUInt32() >>> 24, Vector128.Create((uint)most));
}
