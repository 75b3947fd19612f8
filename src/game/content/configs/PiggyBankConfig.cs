namespace Velmora.Game.Content.Configs;

/// <summary>How the piggy bank fills, and the store pack that opens it.</summary>
public sealed class PiggyBankConfig : BaseConfig
{
    public int limit;
    public string pack = "";
    public int bonusPerLevel;

    public string productId => ShopConfigUtils.getProductId(pack);
}
