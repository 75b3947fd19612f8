namespace Velmora.Engine;

/// <summary>In which way a picture fills up.</summary>
public enum FillMethod
{
    /// <summary>From the left, or with origin 1 from the right.</summary>
    Horizontal,

    /// <summary>From the bottom, or with origin 1 from the top.</summary>
    Vertical,

    /// <summary>Around the middle, from the bottom (0), right (1), top (2) or left (3).</summary>
    Radial,
}
