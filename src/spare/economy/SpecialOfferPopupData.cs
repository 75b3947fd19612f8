using System.Numerics;
using Velmora.Game.Economy.Offers;

namespace Velmora.Spare.Economy;

/// <summary>What a popup for a single offer shows. No popup takes it today.</summary>
public sealed class SpecialOfferPopupData(OfferData.Offer offer, string price, Action buttonPressed)
{
    public readonly string price = price;
    public readonly string header = "";
    public readonly Action buttonPressed = buttonPressed;
    public readonly Vector2 buttonCoord = offer.buttonCoord;
}
