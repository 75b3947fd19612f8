using Velmora.Game.Economy.Store;

namespace Velmora.Game.Events.Generator;

/// <summary>One pack of the generator: what it gives, and how often.</summary>
public sealed class GeneratorConfigItem
{
    public int rewardId;
    public string packName = "";
    public int rewardsLimit;

    public string productId => ShopConfigUtils.getProductId(packName);
}
