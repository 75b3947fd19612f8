using Velmora.Game.Content.Configs;

namespace Velmora.Game.Content.Packages;

/// <summary>Says where content packages are read from.</summary>
public interface IAssetUrlProvider
{
    /// <summary>The address of the newest copy, empty for an unknown package.</summary>
    string getUrl(int assetId);

    /// <summary>The address of the copy that ships with the game, empty when there is none.</summary>
    string getEmbeddedUrl(int assetId);

    /// <summary>The address of a package on the delivery network.</summary>
    string getPlatformUrl(int assetId, AssetUrlProvider.Platform currPlatform, AssetConfig asset);
}
