namespace Velmora.Game.Economy.Store.Products;

/// <summary>The packs on the shop's shelves.</summary>
public sealed class ShopProductsProvider(Func<ShopConfig> getConfig) : IShopProductsProvider
{
    public Dictionary<string, ProductData> getShopItems() => IShopProductsProvider.catalogueOf(getConfig().items.Select(
        static item => new ProductData(item.productId, item.rewardId, item.orderId, item.visible, GameProductType.SHOP_ITEM)));
}
