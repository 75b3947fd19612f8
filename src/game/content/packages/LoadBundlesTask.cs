namespace Velmora.Game.Content.Packages;

/// <inheritdoc cref="ILoadBundlesTask"/>
public sealed class LoadBundlesTask(IEnumerable<int> assetIds) : ILoadBundlesTask
{
    private readonly Dictionary<int, AssetLoadingProgressInfo> _progressInfo = [];

    public Action<IReadOnlyDictionary<int, AssetLoadingProgressInfo>> start { get; set; } = delegate { };

    public Action<IReadOnlyDictionary<int, ContentPackage>> complete { get; set; } = delegate { };

    public Action<string> error { get; set; } = delegate { };

    public IReadOnlyList<int> assetIds { get; } = [.. assetIds];

    public Action<IReadOnlyDictionary<int, AssetLoadingProgressInfo>> progress { get; set; } = delegate { };

    public void updateLoadingProgress(int assetId, AssetLoadingProgressInfo info)
    {
        _progressInfo[assetId] = info;
        progress(_progressInfo);
    }
}
