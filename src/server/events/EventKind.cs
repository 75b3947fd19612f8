namespace Velmora.Server.Events;

/// <summary>How a player comes to take part in an event.</summary>
public enum EventKind
{
    /// <summary>It is on offer, and the player picks two of its kind.</summary>
    Picked,

    /// <summary>One of its kind runs beside the two picked events, and ends with them.</summary>
    Companion,

    /// <summary>One of its kind runs in each round, for the members of clubs.</summary>
    Club,
}
