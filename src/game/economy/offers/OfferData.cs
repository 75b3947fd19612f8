using System.Numerics;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Offers;

/// <summary>The two offers that stand side by side for a player.</summary>
public sealed class OfferData
{
    public static readonly OfferData NullOffer = new();

    public readonly int comboId;
    public readonly Offer leftOffer = Offer.NullOffer;
    public readonly Offer rightOffer = Offer.NullOffer;

    public OfferData(OffersConfig.OfferComboItem combo, Func<OffersConfig> getConfig)
    {
        comboId = combo.id;
        leftOffer = Offer.from(getConfig().getOffer(combo.leftId));
        rightOffer = Offer.from(getConfig().getOffer(combo.rightId));
    }

    private OfferData()
    {
    }

    public bool tryToGetOfferByProductId(string productId, out Offer offer)
    {
        offer = leftOffer.productId == productId ? leftOffer : rightOffer.productId == productId ? rightOffer : Offer.NullOffer;
        return !offer.isNull();
    }

    /// <summary>The products of both offers; none unless the store knows both.</summary>
    public ProductData[] getProducts(IShopManager shop) =>
        shop.tryGetProduct(leftOffer.productId, out var left) && shop.tryGetProduct(rightOffer.productId, out var right)
            ? [left, right]
            : [];

    public sealed record Offer(int offerId, string productId, int rewardId, string graphicsUrl, Vector2 buttonCoord)
    {
        public static readonly Offer NullOffer = new(-1, "", 0, "", Vector2.Zero);

        public static Offer from(OffersConfig.OfferItem? item) =>
            item == null ? NullOffer : new Offer(item.id, item.productId, item.rewardId, item.getGraphicsUrl(), item.coord);
    }
}
