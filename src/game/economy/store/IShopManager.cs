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
}
