namespace Velmora.Game.Content.Configs;

/// <summary>The content packages that ship with the game, by asset id.</summary>
[Config(ConfigNames.EMBEDDED_ASSETS_CONFIG)]
public sealed class EmbeddedAssetsConfig : BaseConfig
{
    public Dictionary<int, AssetConfig> assets = [];

    public override string? findFault() => assets.Count > 0 ? null : "there are no assets";

    public AssetConfig? getAsset(int assetId) => assets.GetValueOrDefault(assetId);
}
