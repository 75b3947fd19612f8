namespace Velmora.Game.Match3.Elements.Descriptions;

/// <summary>What an element lets the piece in its cell do.</summary>
[Flags]
public enum PieceRoom
{
    /// <summary>A piece can lie there, fall and be swapped, but neither the glove nor a reshuffle takes it away.</summary>
    Held = 0,

    /// <summary>There is no piece: the cell is closed to swaps, matches and falling pieces.</summary>
    Closed = 1,

    /// <summary>The glove and live events may put a piece there.</summary>
    Gloves = 2,

    /// <summary>A reshuffle may take the piece away, and a booster chosen before the level come in its place.</summary>
    Reshuffles = 4,

    /// <summary>The game puts no piece there when a level begins.</summary>
    EmptyAtFirst = 8,

    /// <summary>As if there were no element.</summary>
    Free = Gloves | Reshuffles,
}
