namespace Velmora.Game.Economy.Store;

/// <summary>Stands where nothing is sold for money yet. It counts as ready, so that the shop can open and say so.</summary>
public sealed class ClosedShop : IShopManager
{
    private Action<string, string, string>? _onError;

    public event Action<IShopManager>? onInitialized { add { } remove { } }

    public event Action<IShopManager, string, string>? onInitializationFailed { add { } remove { } }

    public ShopInitializationStatus currentInitializationStatus => ShopInitializationStatus.Success;

    public void retryInitialization()
    {
    }

    public bool isProductIdAvailable(string productId) => false;

    public void initiatePurchase(string productId) => _onError?.Invoke(productId, "ProductUnavailable", "Unknown product");

    public void assignStoreCallbacks(Action<ProductData> onComplete, Action<string, string, string> onError) => _onError = onError;
}
