using System.Diagnostics.CodeAnalysis;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Store.Platform;
using Velmora.Game.Economy.Store.Products;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Economy.Store;

/// <inheritdoc cref="IShopManager"/>
/// <param name="store">The platform's store.</param>
/// <param name="catalogue">What is sold.</param>
/// <param name="connection">Nothing is bought without one.</param>
/// <param name="getCanceledText">What the player is told of any failure in the store.</param>
/// <param name="canGive">Whether what a product brings exists; otherwise it is not sold.</param>
public sealed partial class ShopManager(IStore store, IShopProductsProvider catalogue, IConnectionChecker connection,
    Func<string> getCanceledText, Func<ProductData, bool> canGive)
    : IShopManager, IStoreListener
{
    private const string UNAVAILABLE = "Unavailable";

    private Dictionary<string, ProductData> _products = [];
    private IStoreController? _controller;

    public event Action<IShopManager> onInitialized = _ => { };

    public event Action<IShopManager, InitializationFailureReason, string> onInitializationFailed = (_, _, _) => { };

    public ShopInitializationStatus currentInitializationStatus { get; private set; }

    public Dictionary<string, ProductData> getProducts() => new(_products);

    public bool isProductIdAvailable(string productId) =>
        _products.GetValueOrDefault(productId) is { availableForPurchase: true } product && canGive(product);

    public bool isShopInitialized() => currentInitializationStatus == ShopInitializationStatus.Success;

    public bool tryGetProduct(string productId, [NotNullWhen(true)] out ProductData? productData) =>
        _products.TryGetValue(productId, out productData);

    public void retryInitialization()
    {
        _products = catalogue.getShopItems();
        currentInitializationStatus = ShopInitializationStatus.Initializing;
        store.initialize([.. _products.Select(static entry => new ProductDefinition(entry.Key, entry.Value.productId!))], this);
    }

    /// <summary>
    /// From now on purchases are completed. Those that the store has reported before the player was known have waited for it.
    /// </summary>
    public void completePurchasesWith(IRewardPayer payer)
    {
        _payer = payer;
        completeHeld();
    }

    /// <summary>Has the products bring what new configurations say, and completes the purchases that have waited for it.</summary>
    public void takeNewRewards()
    {
        var current = catalogue.getShopItems();
        foreach (var (id, product) in _products)
            product.rewardId = current.GetValueOrDefault(id)?.rewardId ?? product.rewardId;
        if (_payer != null)
            completeHeld();
    }

    void IStoreListener.onStoreInitialized(IStoreController controller)
    {
        _controller = controller;
        foreach (var product in controller.products)
        {
            if (!_products.TryGetValue(product.definition.id, out var data))
            {
                Log.error("[ShopManager] Unknown product id: " + product.definition.id);
                continue;
            }
            data.availableForPurchase = product.availableToPurchase;
            data.price = (float)product.localizedPrice;
            data.priceString = product.availableToPurchase ? product.localizedPriceString : UNAVAILABLE;
        }
        Log.info($"[{nameof(ShopManager)}] Available in-app products: {string.Join(", ", _products.Values.Select(static data => $"{data.productId} - {data.priceString}"))}");
        currentInitializationStatus = ShopInitializationStatus.Success;
        onInitialized(this);
    }

    void IStoreListener.onStoreInitializeFailed(InitializationFailureReason reason, string message)
    {
        var text = $"[{nameof(ShopManager)}] shop initialization is failed with reason {reason} and message {message}";
        // A machine without a store is nothing that anybody could mend.
        if (reason == InitializationFailureReason.PurchasingUnavailable)
            Log.warning(text);
        else
            Log.error(text);
        foreach (var data in _products.Values)
            (data.priceString, data.availableForPurchase) = (UNAVAILABLE, false);
        currentInitializationStatus = ShopInitializationStatus.Failed;
        onInitializationFailed(this, reason, message);
    }
}
