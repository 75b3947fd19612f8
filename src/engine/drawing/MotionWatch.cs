using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Tells whether anything that the player sees moves, by comparing each drawing of the screen with the one before.</summary>
public sealed class MotionWatch
{
    // A pause in an animation is not yet its end.
    private const int drawingsUntilStill = 12;

    private HashCode _sum;
    private int _lastSum;
    private int _same;

    /// <summary>Whether it compares; that costs a little in each frame.</summary>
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
    public bool isStill => _same >= drawingsUntilStill;

    /// <summary>Something is about to move. Answers whether the picture stood still until now.</summary>
    internal bool wake()
    {
        var wasStill = isStill;
        _same = 0;
        return wasStill;
    }

    internal void add<T>(ReadOnlySpan<T> values) where T : unmanaged => _sum.AddBytes(MemoryMarshal.AsBytes(values));

    /// <summary>Something was drawn of which nobody knows whether it moves.</summary>
    internal void addUnknown() => _sum.Add(_lastSum);

    internal void endDrawing()
    {
        var sum = _sum.ToHashCode();
        _same = isOn && sum == _lastSum ? Math.Min(_same + 1, drawingsUntilStill) : 0;
        (_sum, _lastSum) = (default, sum);
    }
}
