using Velmora.Game.Content.Configs;
using Velmora.Game.Net.Screens;

namespace Velmora.Game.Economy.Store;

/// <summary>The products of the shop.</summary>
[Config(ConfigNames.SHOP_CONFIG)]
public sealed class ShopConfig : BaseConfig
{
    public List<ShopItem> items = [];
    public string seeMoreGraphics = "";

    public override string? findFault() =>
        items.Exists(static item => item.storePurchaseId == "" || item.rewardId == 0)
            ? "a product has no storePurchaseId or no rewardId"
            : null;

    /// <summary>The address of a product's picture, empty for an unknown product.</summary>
    public string getGraphicsUrl(string productId) =>
        items.Find(item => item.productId == productId)?.getGraphicsUrl() ?? "";

    /// <summary>The address of the picture that leads to the rest of the shop.</summary>
    public string getSeeMoreGraphicsUrl() => URLUtils.assembleUrl(seeMoreGraphics);
}
