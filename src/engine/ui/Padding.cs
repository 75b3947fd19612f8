namespace Velmora.Engine;

/// <summary>Free space inside the four edges of a group.</summary>
public readonly record struct Padding(float left, float top, float right, float bottom)
{
    /// <summary>As much space at each edge.</summary>
    public Padding(float all) : this(all, all, all, all) { }

    /// <summary>What both edges of an axis (0 across, 1 up) take together.</summary>
    public float sum(int axis) => axis == 0 ? left + right : top + bottom;

    /// <summary>The space before the first child: left or top.</summary>
    public float start(int axis) => axis == 0 ? left : top;
}
