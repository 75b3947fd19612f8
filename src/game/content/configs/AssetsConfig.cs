namespace Velmora.Game.Content.Configs;

/// <summary>The content packages on the delivery network, by asset id.</summary>
[Config(ConfigNames.ASSETS_CONFIG)]
public sealed class AssetsConfig : BaseConfig
{
    public Dictionary<int, AssetConfig> assets = [];

    public AssetConfig? getAsset(int assetId) => assets.GetValueOrDefault(assetId);
}
