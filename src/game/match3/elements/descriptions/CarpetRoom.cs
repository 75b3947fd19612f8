namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>What an element does to a carpet that comes its way.</summary>
public enum CarpetRoom
{
    Open,

    /// <summary>No carpet comes over it.</summary>
    Floor,

    /// <summary>A hit on its cell lays no carpet, and carpet under it doesn't spread.</summary>
    Stops,

    /// <summary>Both.</summary>
    Closed,
}
