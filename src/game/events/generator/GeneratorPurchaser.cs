/*
 * Runs one store purchase at a time: buy keeps the product and both callbacks, attaches to the
 * store and starts the purchase, and the first answer detaches again before it calls one of the
 * two.
 */
using Velmora.Game.Economy.Store;
using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Events.Generator;

/// <summary>Starts one purchase, and says how it has ended. That of another product counts as a failure.</summary>
public sealed class GeneratorPurchaser(IShopManager shopManager)
{
    private string? _productId;
    private Action? _onSuccess;
    private Action<PurchaseFailureReason>? _onError;

    public void buy(string productId, Action? onSuccess, Action<PurchaseFailureReason>? onError)
    {
        (_productId, _onSuccess, _onError) = (productId, onSuccess, onError);
        // Takes off the handlers of an earlier buy that is still unanswered, so that they aren't
        // attached twice.
        unsubscribeFromPurchaseCallbacks();
        shopManager.assignStoreCallbacks(onPackBought, onBuyError);
        shopManager.initiatePurchase(productId);
    }

    public void unsubscribeFromPurchaseCallbacks() => shopManager.unassignStoreCallbacks(onPackBought, onBuyError);

    private void onPackBought(ProductData productData)
    {
        // Detached before the callback runs, so that a callback which calls buy again keeps its
        // new subscription.
        unsubscribeFromPurchaseCallbacks();
        if (productData.productId == _productId)
            _onSuccess?.Invoke();
        else
            _onError?.Invoke(PurchaseFailureReason.Unknown);
    }

    private void onBuyError(StoreProduct? product, PurchaseFailureReason reason, string text)
    {
        unsubscribeFromPurchaseCallbacks();
        _onError?.Invoke(reason);
    }
}
