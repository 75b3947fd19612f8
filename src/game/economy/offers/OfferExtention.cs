namespace Velmora.Game.Economy.Offers;

public static class OfferExtention
{
    public static bool isNull(this OfferData.Offer offer) => ReferenceEquals(offer, OfferData.Offer.NullOffer);

    /// <summary>One real side is enough to count as an offer.</summary>
    public static bool isNull(this OfferData offerData) => offerData.leftOffer.isNull() && offerData.rightOffer.isNull();
}
