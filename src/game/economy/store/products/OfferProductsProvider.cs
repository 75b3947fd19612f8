using Velmora.Game.Economy.Offers;

namespace Velmora.Game.Economy.Store.Products;

/// <summary>The packs of all offers.</summary>
public sealed class OfferProductsProvider(Func<OffersConfig> getConfig) : IShopProductsProvider
{
    public Dictionary<string, ProductData> getShopItems() => IShopProductsProvider.catalogueOf((getConfig().offersPool ?? [])
        .OfType<OffersConfig.OfferItem>()
        .Select(static offer => new ProductData(offer.productId, offer.rewardId, -1, true, GameProductType.OFFERS_PACK)));
}
