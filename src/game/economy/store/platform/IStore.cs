namespace Velmora.Game.Economy.Store.Platform;

/// <summary>A platform's store. It answers later and on the main thread, never inside a call.</summary>
public interface IStore
{
    /// <summary>Declares what the game sells. Purchases that were never confirmed are reported again after it.</summary>
    void initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener);
}
