namespace Velmora.Tools.Playtest;

/// <summary>How the play of a level ended.</summary>
public enum Outcome
{
    Won,
    Lost,
    OutOfMoves,

    /// <summary>The field never came to rest, or not with a piece in every cell that one can reach.</summary>
    Stuck,
}
