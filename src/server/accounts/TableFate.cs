namespace Velmora.Server.Accounts;

/// <summary>What becomes of the rows of a table when two players become one.</summary>
public enum TableFate
{
    /// <summary>They speak of no player, or of a device or an account, which stay what they are.</summary>
    Stays,

    /// <summary>They go to the player who stays. Where only one of two can be, such as two ratings of one room, that player's counts.</summary>
    Moves,

    /// <summary>Those of the other player end.</summary>
    Ends,

    /// <summary>Whoever keeps the table unites them.</summary>
    IsUnited,
}
