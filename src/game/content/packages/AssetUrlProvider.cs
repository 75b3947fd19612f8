using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Constants;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Content.Packages;

/// <inheritdoc cref="IAssetUrlProvider"/>
public sealed class AssetUrlProvider(IConfigProvider configProvider) : IAssetUrlProvider
{
    /// <summary>The folders of the delivery network; all desktops share one.</summary>
    public enum Platform
    {
        IOS = 1,
        ANDROID = 2,
        WIN = 3,
        OSX = 4,
    }

    public string getUrl(int assetId)
    {
        var remote = configProvider.getConfig<AssetsConfig>().getAsset(assetId);
        var embedded = configProvider.getConfig<EmbeddedAssetsConfig>().getAsset(assetId);
        return remote == null || embedded?.v >= remote.v
            ? getEmbeddedUrl(assetId)
            : getPlatformUrl(assetId, currentPlatform(), remote);
    }

    public string getEmbeddedUrl(int assetId) =>
        configProvider.getConfig<EmbeddedAssetsConfig>().getAsset(assetId) == null
            ? ""
            : Path.Combine(PackageFolders.builtIn, assetId.ToString());

    public string getPlatformUrl(int assetId, Platform currPlatform, AssetConfig asset) =>
        $"{EnvironmentLinks.CDN}/{EnvironmentUtils.getEnvironment()}/{(int)currPlatform}/{assetId}_{asset.v}";

    private static Platform currentPlatform() =>
        OperatingSystem.IsIOS() ? Platform.IOS
        : OperatingSystem.IsAndroid() ? Platform.ANDROID
        : Platform.WIN;
}
