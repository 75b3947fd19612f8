namespace Velmora.Game.Economy.Store.Platform;

/// <summary>Why a store did not start.</summary>
public enum InitializationFailureReason
{
    PurchasingUnavailable,
    NoProductsAvailable,
    AppNotKnown,
}
