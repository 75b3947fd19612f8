namespace Velmora.Tools.Reliability;

/// <summary>The steps of a payment, in their order.</summary>
public enum PaymentStep
{
    /// <summary>The store's sheet waits for the player's answer. Nothing is owed yet.</summary>
    Asking,

    /// <summary>The store has sold it, or the claim is in the save.</summary>
    Owed,

    /// <summary>The purse has been raised in memory, and somebody has asked for a save just then.</summary>
    Granting,

    /// <summary>It is in the save, and the store has not been told.</summary>
    Saved,
    GiftClosed,
    GiftOpen,
    Flying,
    Collected,
}
