namespace Velmora.Game.Economy.Store.Platform;

/// <summary>Stands where real money would be needed and no platform takes it.</summary>
public sealed class NoStore : IStore
{
    public void initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener) => World.current.delays.add(
        0, true, () => listener.onStoreInitializeFailed(InitializationFailureReason.PurchasingUnavailable, "this platform has no store"));
}
