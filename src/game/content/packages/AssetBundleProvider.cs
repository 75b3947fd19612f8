namespace Velmora.Game.Content.Packages;

/// <inheritdoc cref="IAssetBundleProvider"/>
public sealed class AssetBundleProvider : IAssetBundleProvider, IDisposable
{
    private readonly IAssetBundleLoader _assetBundleLoader;
    private readonly Dictionary<int, ContentPackage> _bundles = [];
    private readonly Dictionary<int, AssetStatuses> _assetStatuses = [];

    public AssetBundleProvider(IAssetBundleLoader assetBundleLoader)
    {
        _assetBundleLoader = assetBundleLoader;
        _assetBundleLoader.onAssetStartLoading += startLoading;
        _assetBundleLoader.onAssetLoaded += loaded;
        _assetBundleLoader.onAssetLoadingFailed += loadingFailed;
    }

    public Action<int, ContentPackage> onAssetLoaded { get; set; } = delegate { };

    public Action<int> onAssetStartLoading { get; set; } = delegate { };

    public Action<int> onAssetLoadingFailed { get; set; } = delegate { };

    public void preloadBundles(ILoadBundlesTask loadBundlesTask)
    {
        unloadBundles(loadBundlesTask.assetIds, unloadAllLoadedObjects: true);
        loadBundlesTask.complete += packages =>
        {
            foreach (var (id, package) in packages)
                _bundles[id] = package;
        };
        _assetBundleLoader.loadBundles(loadBundlesTask);
    }

    public ContentPackage? getBundle(int assetId) => _bundles.GetValueOrDefault(assetId);

    public void unloadBundles(IEnumerable<int> assetIds, bool unloadAllLoadedObjects)
    {
        foreach (var id in assetIds)
            if (_bundles.Remove(id, out var package))
                MountedPackages.current.unmount(package, unloadAllLoadedObjects);
    }

    public void discardBundle(int assetId)
    {
        unloadBundles([assetId], unloadAllLoadedObjects: true);
        _assetBundleLoader.deleteAsset(assetId);
    }

    public bool hasAsset(int assetId) => _assetBundleLoader.isAssetAvailable(assetId);

    public AssetStatuses getAssetStatus(int assetId) => _assetStatuses.GetValueOrDefault(assetId, AssetStatuses.UNAVAILABLE);

    public void Dispose()
    {
        _assetBundleLoader.onAssetStartLoading = (_assetBundleLoader.onAssetStartLoading - startLoading)!;
        _assetBundleLoader.onAssetLoaded = (_assetBundleLoader.onAssetLoaded - loaded)!;
        _assetBundleLoader.onAssetLoadingFailed = (_assetBundleLoader.onAssetLoadingFailed - loadingFailed)!;
    }

    private void startLoading(int assetId)
    {
        _assetStatuses[assetId] = AssetStatuses.LOADING;
        onAssetStartLoading(assetId);
    }

    private void loaded(int assetId, ContentPackage package)
    {
        _assetStatuses[assetId] = AssetStatuses.READY;
        _bundles[assetId] = package;
        onAssetLoaded(assetId, package);
    }

    private void loadingFailed(int assetId)
    {
        _assetStatuses[assetId] = AssetStatuses.UNAVAILABLE;
        onAssetLoadingFailed(assetId);
    }
}
