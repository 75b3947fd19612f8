using Velmora.Game.Content.Packages;

namespace Velmora.Game.Rooms.Scene.Items;

/// <summary>Tells how the package of the current room is coming along.</summary>
public interface IAssetsDownloadingMonitor
{
    event Action<IReadOnlyDictionary<int, AssetLoadingProgressInfo>> downloadProgress;

    event Action<IReadOnlyDictionary<int, ContentPackage>> assetReady;
}
