namespace Velmora.Game.Economy.Store.Platform;

/// <summary>What a store tells the game.</summary>
public interface IStoreListener
{
    void onStoreInitialized(IStoreController controller);

    void onStoreInitializeFailed(InitializationFailureReason reason, string message = "");

    /// <summary>The purchase stays open, and is reported at every start, until it is confirmed.</summary>
    void processPurchase(StoreProduct product);

    void onPurchaseFailed(StoreProduct product, PurchaseFailureReason reason, string? message = null);
}
