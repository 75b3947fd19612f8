namespace Velmora.Engine;

/// <summary>How a path runs between its points.</summary>
public enum PathKind
{
    /// <summary>Straight from point to point.</summary>
    Straight,
    /// <summary>A smooth Catmull-Rom line through all points.</summary>
    Curved,
    /// <summary>Cubic Bezier pieces: the points come in threes, two controls and an end.</summary>
    Bezier,
}
