/*
 * Stands between the game and a practice store to run an action before each confirmation. It
 * listens to the inner store in the game's place and hands itself on as the controller, so calls
 * pass through it both ways. initialize must come first, since the callbacks need the listener it
 * keeps.
 */
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Practice;

namespace Velmora.Tools.Reliability;

/// <summary>The practice store, with a moment to step in before a purchase is confirmed.</summary>
public sealed class WatchedStore(Action beforeConfirming) : IStore, IStoreController, IStoreListener
{
    private readonly PracticeStore _store = new();
    private IStoreListener _game = null!;

    public IReadOnlyList<StoreProduct> products => _store.products;

    public int unconfirmedCount => _store.unconfirmedCount;

    public void initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener)
    {
        // Kept first, so that a callback made during the next call finds it.
        _game = listener;
        _store.initialize(products, this);
    }

    public void initiatePurchase(string id) => _store.initiatePurchase(id);

    public void confirmPendingPurchase(StoreProduct product)
    {
        beforeConfirming();
        _store.confirmPendingPurchase(product);
    }

    /// <summary>
    /// Passes itself on, not the given controller: with that one the game would confirm past
    /// beforeConfirming.
    /// </summary>
    public void onStoreInitialized(IStoreController controller) => _game.onStoreInitialized(this);

    public void onStoreInitializeFailed(InitializationFailureReason reason, string message = "") =>
        _game.onStoreInitializeFailed(reason, message);

    public void processPurchase(StoreProduct product) => _game.processPurchase(product);

    public void onPurchaseFailed(StoreProduct product, PurchaseFailureReason reason, string? message = null) =>
        _game.onPurchaseFailed(product, reason, message);
}
