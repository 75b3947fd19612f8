using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Packages;

namespace Velmora.Spare.Content;

/// <summary>Gives one address for every package, to try a single one out.</summary>
public sealed class EditorAssetUrlProvider : Component, IAssetUrlProvider
{
    [Field] public string url { get; set; } = "";

    public string getUrl(int assetId) => url;

    public string getEmbeddedUrl(int assetId) => url;

    public string getPlatformUrl(int assetId, AssetUrlProvider.Platform currPlatform, AssetConfig asset) => url;
}
