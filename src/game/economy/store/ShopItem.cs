using Velmora.Game.Net.Screens;

namespace Velmora.Game.Economy.Store;

/// <summary>A product of the shop.</summary>
public sealed class ShopItem
{
    public int orderId;
    public int rewardId;
    public string storePurchaseId = "";
    public bool visible;
    public bool isInShort;
    public ShopItemViewType viewType;
    public string graphics = "";

    public string productId => ShopConfigUtils.getProductId(storePurchaseId);

    public string storeIndependentId => ShopConfigUtils.getProductId(storePurchaseId);

    /// <summary>The address of the picture on its tile.</summary>
    public string getGraphicsUrl() => URLUtils.assembleUrl(graphics);
}
