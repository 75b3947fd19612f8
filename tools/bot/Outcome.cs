namespace Velmora.Tools.Bot;

/// <summary>How a game ended.</summary>
public enum Outcome
{
    Won,
    OutOfMoves,

    /// <summary>No move was left, and no shuffle could make one.</summary>
    DeadEnd,

    /// <summary>The field never came to rest, or took no move.</summary>
    Stuck,
}
