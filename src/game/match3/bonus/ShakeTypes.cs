namespace Velmora.Game.Match3.Bonus;

/// <summary>How the field shakes when something goes off.</summary>
public enum ShakeTypes
{
    EXPLOSION,
    ROCKET,
    JET,

    /// <summary>Two rainbows, and pies.</summary>
    RR,
}
