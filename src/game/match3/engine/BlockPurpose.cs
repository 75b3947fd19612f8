namespace Velmora.Game.Match3.Engine;

/// <summary>What a blocked cell is kept out of.</summary>
[Flags]
public enum BlockPurpose
{
    NONE = 0,

    /// <summary>No piece falls into the cell.</summary>
    FALLING = 1,

    /// <summary>Its piece is not swapped.</summary>
    SWITCHING = 2,

    /// <summary>Its piece takes part in no match.</summary>
    MATCHING = 4,
    ALL = 7,
}
