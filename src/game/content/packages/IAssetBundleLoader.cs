namespace Velmora.Game.Content.Packages;

/// <summary>Gets packages from the network, the cache or the game itself, whichever has the newest that can be had.</summary>
public interface IAssetBundleLoader
{
    Action<int, ContentPackage> onAssetLoaded { get; set; }

    Action<int> onAssetStartLoading { get; set; }

    Action<int> onAssetLoadingFailed { get; set; }

    /// <summary>Those of the packages that were loaded before and have a newer version now.</summary>
    IEnumerable<int> getAssetsToUpdate(IEnumerable<int> assets);

    /// <summary>Whether a package has been loaded on this device, in whatever version.</summary>
    bool isAssetAvailable(int assetId);

    /// <summary>Deletes all that has been fetched of a package.</summary>
    void deleteAsset(int assetId);

    /// <summary>Starts loading and returns at once.</summary>
    void loadBundles(ILoadBundlesTask loadBundlesTask);
}
