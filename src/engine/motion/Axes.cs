namespace Velmora.Engine;

/// <summary>Directions that a motion is limited to.</summary>
[Flags]
public enum Axes
{
#pragma warning disable CS1591 // The names say it.
    X = 1,
    Y = 2,
    Z = 4,
#pragma warning restore CS1591
}
