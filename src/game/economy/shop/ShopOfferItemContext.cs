/*
 * Adds the offer's button position and picture to a pack's card, finding the offer by product id.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Offers;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Shop;

/// <summary>A card that sells an offer.</summary>
public sealed class ShopOfferItemContext : ShopProductItemContext
{
    public ShopOfferItemContext(IServiceLocator services, ProductData product, Action<string> onClick)
        : base(ShopContext.ShopItemTypes.Offer, services, product, onClick)
    {
        if (offer != null)
            setValue(offer.coord, "buttonCoord");
    }

    private OffersConfig.OfferItem? offer =>
        configs.getConfig<OffersConfig>().tryToGetOfferByProductId(productId, out var found) ? found : null;

    /// <summary>
    /// Already called from the base constructor, so it relies only on what is set there. Without an
    /// offer the pack's own picture is used.
    /// </summary>
    protected override string getItemUrl() => offer?.getGraphicsUrl() ?? base.getItemUrl();
}
