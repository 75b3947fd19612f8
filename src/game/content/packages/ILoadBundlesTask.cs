namespace Velmora.Game.Content.Packages;

/// <summary>A request for packages. Callers add their own callbacks to what is there.</summary>
public interface ILoadBundlesTask
{
    Action<IReadOnlyDictionary<int, AssetLoadingProgressInfo>> start { get; set; }

    /// <summary>Called with all packages, once, when none is missing.</summary>
    Action<IReadOnlyDictionary<int, ContentPackage>> complete { get; set; }

    /// <summary>Called once with the reason when one is missing.</summary>
    Action<string> error { get; set; }

    IReadOnlyList<int> assetIds { get; }

    Action<IReadOnlyDictionary<int, AssetLoadingProgressInfo>> progress { get; set; }

    void updateLoadingProgress(int assetId, AssetLoadingProgressInfo info);
}
