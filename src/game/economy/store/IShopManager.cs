using System.Diagnostics.CodeAnalysis;
using Velmora.Game.Economy.Store.Platform;

namespace Velmora.Game.Economy.Store;

/// <summary>The game's one gate to the store, in which things are bought for money.</summary>
public interface IShopManager
{
    event Action<IShopManager> onInitialized;

    /// <summary>Raised with the store's reason and its message.</summary>
    event Action<IShopManager, InitializationFailureReason, string> onInitializationFailed;

    ShopInitializationStatus currentInitializationStatus { get; }

    /// <summary>Listeners hear of all purchases, in the order in which they came.</summary>
    /// <param name="onComplete">Given what was bought, once for each purchase. All that it
    /// changes in the progress is saved in one write.</param>
    /// <param name="onError">Given the product, the store's reason and words for the player.</param>
    void assignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError);

    void unassignStoreCallbacks(Action<ProductData> onComplete, Action<StoreProduct?, PurchaseFailureReason, string> onError);

    /// <summary>Starts a purchase; it ends in one of the two callbacks.</summary>
    void initiatePurchase(string productId);

    /// <summary>A map of the caller's own, with the records that everybody shares.</summary>
    Dictionary<string, ProductData> getProducts();

    bool isProductIdAvailable(string productId);

    bool isShopInitialized();

    bool tryGetProduct(string productId, [NotNullWhen(true)] out ProductData? productData);

    /// <summary>Reads the catalogue anew and starts the store again.</summary>
    void retryInitialization();
}
