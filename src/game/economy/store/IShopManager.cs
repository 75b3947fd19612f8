namespace Velmora.Game.Economy.Store;

/// <summary>The store in which things are bought for money.</summary>
public interface IShopManager
{
    event Action<IShopManager> onInitialized;

    /// <summary>Raised with the store's reason and its message.</summary>
    event Action<IShopManager, string, string> onInitializationFailed;

    ShopInitializationStatus currentInitializationStatus { get; }

    /// <summary>Tries again after a failure.</summary>
    void retryInitialization();

    bool isProductIdAvailable(string productId);

    /// <summary>Starts a purchase; it ends in one of the store's two callbacks.</summary>
    void initiatePurchase(string productId);

    /// <param name="onComplete">Given what was bought.</param>
    /// <param name="onError">Given the product's id, the store's reason and words for the player.</param>
    void assignStoreCallbacks(Action<ProductData> onComplete, Action<string, string, string> onError);
}
