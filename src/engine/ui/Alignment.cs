using System.Numerics;

namespace Velmora.Engine;

/// <summary>One of nine places within a rectangle.</summary>
public enum Alignment { UpperLeft, UpperCenter, UpperRight, MiddleLeft, Center, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>Alignments as numbers.</summary>
public static class Alignments
{
    /// <summary>How much of the free space lies left of and above the aligned thing, 0 to 1.</summary>
    public static Vector2 share(this Alignment alignment) => new((int)alignment % 3 * 0.5f, (int)alignment / 3 * 0.5f);
}
