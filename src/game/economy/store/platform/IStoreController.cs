namespace Velmora.Game.Economy.Store.Platform;

/// <summary>A store that has started.</summary>
public interface IStoreController
{
    IReadOnlyList<StoreProduct> products { get; }

    void initiatePurchase(string id);

    /// <summary>The game has what was bought safely in its save: the store may forget the purchase.</summary>
    void confirmPendingPurchase(StoreProduct product);
}
