namespace Velmora.Engine;

/// <summary>How colours meet what is already drawn.</summary>
public enum BlendMode
{
    /// <summary>Covers it, as far as the colour is opaque.</summary>
    Normal,

    /// <summary>Adds light to it.</summary>
    Additive,

    /// <summary>Darkens it by the colour.</summary>
    Multiply,
}
