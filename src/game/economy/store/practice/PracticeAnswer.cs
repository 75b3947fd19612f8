namespace Velmora.Game.Economy.Store.Practice;

/// <summary>How the practice store ends a purchase.</summary>
public enum PracticeAnswer
{
    /// <summary>As the player says on its sheet.</summary>
    Ask,
    Sell,
    Decline,

    /// <summary>Not before <see cref="PracticeStore.approveDeferred"/>.</summary>
    Defer,
}
