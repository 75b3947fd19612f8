namespace Velmora.Game.Events.Framework.Moments;

/// <summary>
/// A flow with its condition, and its place at each moment of play, the lowest first. Without a place it doesn't run then.
/// </summary>
public sealed record EventFlowPlace(Type condition, Type flow)
{
    /// <summary>Before a level, while the clubs' challenge runs, and after the first load of the room.</summary>
    public int? beforeLevel { get; init; }

    /// <summary>When the room is first loaded.</summary>
    public int? firstRoom { get; init; }

    /// <summary>After a won level, while its screen is still shown.</summary>
    public int? afterWin { get; init; }

    public int? afterLoss { get; init; }

    /// <summary>Back in the room after a won level.</summary>
    public int? backAfterWin { get; init; }

    /// <summary>Whether it may come after the next won level instead, when the player has been kept from that for long enough.</summary>
    public bool canWait { get; init; } = true;

    /// <summary>When a tester has told all events of a won level.</summary>
    public int? tested { get; init; }
}
