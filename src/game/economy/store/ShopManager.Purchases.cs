using Velmora.Game.Core.Time;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Economy.Store;

/// <summary>
/// A purchase is paid and noted in the save, and only then confirmed: a game that
/// is killed in between neither loses nor doubles it.
/// </summary>
public sealed partial class ShopManager
{
    /// <summary>Paid for, but nobody can be given them yet.</summary>
    private readonly List<StoreProduct> _held = [];

    private Action<ProductData>? _onComplete;
    private Action<StoreProduct?, PurchaseFailureReason, string>? _onError;
    private IRewardPayer? _payer;

    /// <summary>The product that has been handed to the store and has not come back.</summary>
    private string? _purchaseInProgress;

    /// <summary>The player's purchase waits for an approval; nobody should wait for it on screen.</summary>
    public event Action? onPurchaseDeferred;

    public void assignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError)
    {
        _onComplete += onComplete;
        _onError += onError;
    }

    public void unassignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError)
    {
        _onComplete -= onComplete;
        _onError -= onError;
    }

    public void initiatePurchase(string productId)
    {
        if (findObstacle(productId) is var (logged, told))
        {
            Log.error("[ShopManger] Error: " + logged);
            _onError?.Invoke(null, PurchaseFailureReason.PurchasingUnavailable, told);
            return;
        }
        _purchaseInProgress = productId;
        _controller!.initiatePurchase(productId);
    }

    void IStoreListener.processPurchase(StoreProduct product)
    {
        if (!product.isDeferred)
        {
            completePurchase(product);
            return;
        }
        Log.info($"[{nameof(ShopManager)}] purchase with id: {product.definition.id} is deffered");
        if (_purchaseInProgress == product.definition.id)
            onPurchaseDeferred?.Invoke();
    }

    void IStoreListener.onPurchaseFailed(StoreProduct product, PurchaseFailureReason reason, string? message)
    {
        if (reason == PurchaseFailureReason.DuplicateTransaction && product.hasReceipt)
            completePurchase(product);
        else
            fail(product, reason, message);
    }

    private (string logged, string told)? findObstacle(string productId) =>
        !connection.hasConnection ? ("InitialPruchase() called when no internet connection available", "No internet connection available")
        : !isShopInitialized() ? ("InitialPruchase() called before shop initiated", "Shop is not inititialized")
        : _purchaseInProgress != null ? ("trying to initiate transaction when purchase is in progress", "Purchase is unavailable")
        : _controller == null ? ("trying to purchase when controller is unavailable", "Controller is unavailable")
        : !_products.TryGetValue(productId, out var product) ? ("trying to purchase unknown product " + productId, "Unknown product")
        : !canGive(product) ? ($"{productId} brings the reward {product.rewardId}, which doesn't exist", "Purchase is unavailable")
        : null;

    private void completeHeld()
    {
        StoreProduct[] purchases = [.. _held];
        _held.Clear();
        foreach (var purchase in purchases)
            completePurchase(purchase);
    }

    private void completePurchase(StoreProduct product)
    {
        if (_payer == null)
        {
            _held.Add(product);
            return;
        }
        if (!_products.TryGetValue(product.definition.id, out var data))
        {
            Log.error("[ShopManager] Unknown product id: " + product.definition.id);
            return;
        }
        if (!canGive(data))
        {
            hold(product, data);
            return;
        }
        data.product = product;
        data.receipt = product.receipt;
        data.transactionTimestamp = TimeUtils.getUnixTimestamp();
        data.transactionId = product.transactionId;
        data.isoCurrencyCode = product.isoCurrencyCode;
        data.amount = product.localizedPrice;

        var isAwaited = _purchaseInProgress == product.definition.id;
        if (isAwaited)
            _purchaseInProgress = null;
        var isNew = _payer.pay("store/" + product.transactionId, () => _onComplete?.Invoke(data));
        // What the disk has refused must stay with the store, which reports it again at the next start.
        if (_payer.isOnDisk)
            _controller!.confirmPendingPurchase(product);
        if (isAwaited && !isNew)
            fail(product, PurchaseFailureReason.DuplicateTransaction, null);
    }

    /// <summary>The store keeps it too, and reports it again at the next start.</summary>
    private void hold(StoreProduct product, ProductData data)
    {
        Log.error($"[ShopManager] {data.productId} has been paid for and waits: there is no reward {data.rewardId}");
        _held.Add(product);
        if (_purchaseInProgress != product.definition.id)
            return;
        _purchaseInProgress = null;
        onPurchaseDeferred?.Invoke();
    }

    private void fail(StoreProduct product, PurchaseFailureReason reason, string? message)
    {
        var text = $"[{nameof(ShopManager)}] Purchase failed with id: {product.definition.id} reason: {reason}"
            + (message == null ? "" : $", message: {message}");
        if (reason == PurchaseFailureReason.UserCancelled)
            Log.info(text);
        else
            Log.error(text);
        _purchaseInProgress = null;
        _onError?.Invoke(product, reason, getCanceledText());
    }
}
