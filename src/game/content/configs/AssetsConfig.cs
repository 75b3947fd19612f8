namespace Velmora.Game.Content.Configs;

/// <summary>The content packages on the delivery network, by asset id.</summary>
public sealed class AssetsConfig : BaseConfig
{
    public Dictionary<int, AssetConfig> assets = [];

    public AssetConfig? getAsset(int assetId) => assets.GetValueOrDefault(assetId);
}
