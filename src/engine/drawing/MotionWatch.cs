using System.Numerics;
using System.Runtime.InteropServices;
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
    private const float slowPixels = 70;
    private const float slowFading = 255;

    private SKPoint[] _places = new SKPoint[4096];
    private SKPoint[] _texturePoints = new SKPoint[4096];
    private uint[] _colors = new uint[4096];
    private int _count;
    private int _lastCount;
    private int _looks;
    private int _lastLooks;
    private double _lastTime;
    private float _moved;
    private float _faded;
    private bool _isScreen;
    private bool _hasJumped;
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

    internal void beginDrawing() => _isScreen = true;

    /// <summary>Takes a batch of quads with the version of the material through which it is drawn.</summary>
    internal void add(ReadOnlySpan<SKPoint> places, ReadOnlySpan<SKPoint> texturePoints, ReadOnlySpan<uint> colors, int look)
    {
        if (!_isScreen)
        {
            addUnknown();
            return;
        }
        var at = _count;
        _count += places.Length;
        _looks = HashCode.Combine(_looks, look);
        if (_count > _places.Length)
        {
            var room = Math.Max(_count, _places.Length * 2);
            Array.Resize(ref _places, room);
            Array.Resize(ref _texturePoints, room);
            Array.Resize(ref _colors, room);
        }
        Span<SKPoint> lastPlaces = _places.AsSpan(at, places.Length), lastPoints = _texturePoints.AsSpan(at, places.Length);
        var lastColors = _colors.AsSpan(at, places.Length);
        if (_count > _lastCount || !texturePoints.SequenceEqual(lastPoints))
            _hasJumped = true;
        if (!_hasJumped)
        {
            var moved = mostBetween(MemoryMarshal.Cast<SKPoint, float>(places), MemoryMarshal.Cast<SKPoint, float>(lastPlaces));
            _moved = Math.Max(_moved, moved);
            _faded = Math.Max(_faded, mostBetween(MemoryMarshal.AsBytes(colors), MemoryMarshal.AsBytes(lastColors)));
        }
        places.CopyTo(lastPlaces);
        texturePoints.CopyTo(lastPoints);
        colors.CopyTo(lastColors);
    }

    /// <summary>Something was drawn of which nobody knows whether it moves.</summary>
    internal void addUnknown() => _hasJumped = true;

    internal void endDrawing()
    {
        var time = World.current.clock.realTime;
        var seconds = (float)(time - _lastTime);
        _hasJumped |= _count != _lastCount || _looks != _lastLooks;
        _same = isOn && !_hasJumped && _moved == 0 && _faded == 0 ? Math.Min(_same + 1, drawingsUntilCalm) : 0;
        // Colours have no smaller steps than one.
        var isSlow = _moved <= slowPixels * Screen.height / 1080 * seconds && _faded <= Math.Max(slowFading * seconds, 1);
        _slow = !_hasJumped && isSlow ? Math.Min(_slow + 1, drawingsUntilCalm) : 0;
        (_lastCount, _lastLooks, _lastTime) = (_count, _looks, time);
        (_count, _looks, _moved, _faded, _hasJumped, _isScreen) = (0, 0, 0, 0, false, false);
    }

    private static float mostBetween(ReadOnlySpan<float> now, ReadOnlySpan<float> before)
    {
        var most = Vector<float>.Zero;
        var i = 0;
        for (; i <= now.Length - Vector<float>.Count; i += Vector<float>.Count)
            most = Vector.Max(most, Vector.Abs(new Vector<float>(now[i..]) - new Vector<float>(before[i..])));
        var result = 0f;
        for (var j = 0; j < Vector<float>.Count; j++)
            result = Math.Max(result, most[j]);
        for (; i < now.Length; i++)
            result = Math.Max(result, Math.Abs(now[i] - before[i]));
        return result;
    }

    private static int mostBetween(ReadOnlySpan<byte> now, ReadOnlySpan<byte> before)
    {
        var most = Vector<byte>.Zero;
        var i = 0;
        for (; i <= now.Length - Vector<byte>.Count; i += Vector<byte>.Count)
        {
            Vector<byte> a = new(now[i..]), b = new(before[i..]);
            most = Vector.Max(most, Vector.Max(a, b) - Vector.Min(a, b));
        }
        var result = 0;
        for (var j = 0; j < Vector<byte>.Count; j++)
            result = Math.Max(result, most[j]);
        for (; i < now.Length; i++)
            result = Math.Max(result, Math.Abs(now[i] - before[i]));
        return result;
    }
}
