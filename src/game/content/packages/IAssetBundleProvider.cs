namespace Velmora.Game.Content.Packages;

/// <summary>Holds the content packages that the game uses.</summary>
public interface IAssetBundleProvider
{
    Action<int, ContentPackage> onAssetLoaded { get; set; }

    Action<int> onAssetStartLoading { get; set; }

    Action<int> onAssetLoadingFailed { get; set; }

    /// <summary>Loads packages anew; the result comes through the task. Those held now are let go first.</summary>
    void preloadBundles(ILoadBundlesTask loadBundlesTask);

    /// <summary>A held package, or null.</summary>
    ContentPackage? getBundle(int assetId);

    /// <summary>Lets packages go, and with them on request everything that was loaded from them.</summary>
    void unloadBundles(IEnumerable<int> assetIds, bool unloadAllLoadedObjects);

    /// <summary>Lets go of a package that has turned out to be of no use, and deletes it, so that it is fetched anew.</summary>
    void discardBundle(int assetId);

    /// <summary>Whether a package has been loaded on this device, in whatever version.</summary>
    bool hasAsset(int assetId);

    AssetStatuses getAssetStatus(int assetId);
}
