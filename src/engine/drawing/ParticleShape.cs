namespace Velmora.Engine;

/// <summary>Where particles begin and where they head.</summary>
public enum ParticleShape
{
    /// <summary>Anywhere in a rectangle, heading in the effect's direction.</summary>
    Box,

    /// <summary>Anywhere in an ellipse, heading away from its middle.</summary>
    Circle,

    /// <summary>On the edge of an ellipse, heading away from its middle.</summary>
    Ring,
}
