namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>
/// When gliders seek an element. Where no goal sends them, they try these from the top, and within one the older kinds first.
/// </summary>
public enum GliderAim
{
    /// <summary>Never, since no single blow can open it. The hammer isn't aimed at it either.</summary>
    Never,

    /// <summary>Only where a goal asks for it.</summary>
    Goal,

    /// <summary>Before anything else.</summary>
    First,

    /// <summary>After additional moves.</summary>
    Second,

    /// <summary>After nuts.</summary>
    Third,

    /// <summary>After the covers of pieces, as most things in the way.</summary>
    Obstacle,
}
