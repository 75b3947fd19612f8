namespace Velmora.Engine;

/// <summary>How large an element wants to be along one axis. Negative numbers mean "no opinion".</summary>
public readonly record struct LayoutSize(float min, float preferred, float flexible)
{
    /// <summary>No opinion at all.</summary>
    public static LayoutSize none => new(-1, -1, -1);

    /// <summary>A wish for one size, to be had smaller where space is short.</summary>
    public static LayoutSize prefer(float size) => new(-1, size, -1);

    /// <summary>The larger wish of both.</summary>
    public LayoutSize max(LayoutSize other) =>
        new(Math.Max(min, other.min), Math.Max(preferred, other.preferred), Math.Max(flexible, other.flexible));

    /// <summary>This wish, and the other one where this has no opinion.</summary>
    public LayoutSize or(LayoutSize other) =>
        new(min >= 0 ? min : other.min, preferred >= 0 ? preferred : other.preferred, flexible >= 0 ? flexible : other.flexible);
}
