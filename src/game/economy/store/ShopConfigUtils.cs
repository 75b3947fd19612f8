namespace Velmora.Game.Economy.Store;

public static class ShopConfigUtils
{
    private const string PREFIX = "com.tarnwellapps.Velmora.";

    /// <summary>The store's name for a product of the configurations. Where no store app is involved, it is the configured one.</summary>
    public static string getProductId(string storePurchaseId) =>
        OperatingSystem.IsIOS() ? PREFIX + storePurchaseId
        : OperatingSystem.IsAndroid() ? (PREFIX + storePurchaseId).ToLowerInvariant()
        : storePurchaseId;
}
