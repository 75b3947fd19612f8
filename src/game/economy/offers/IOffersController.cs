using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Offers;

/// <summary>Knows which pair of offers of one kind the server has chosen for the player.</summary>
public interface IOffersController
{
    event Action<OfferData> onOffersEnabled;

    /// <summary>The feature was closed, or the server could not be asked.</summary>
    event Action<OfferType> onOffersDisabled;

    /// <summary>The server has taken note of a purchase.</summary>
    event Action purchaseOfferSucceed;

    OfferData offerData { get; }

    bool hasOffers();
}
