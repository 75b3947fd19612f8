using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Piggy;

/// <summary>How the piggy bank fills, and the store pack that opens it.</summary>
[Config(ConfigNames.PIGGY_BANK_CONFIG)]
public sealed class PiggyBankConfig : BaseConfig
{
    public int limit;
    public string pack = "";
    public int bonusPerLevel;

    public string productId => ShopConfigUtils.getProductId(pack);
}
