namespace Velmora.Game.Economy.Store;

/// <summary>The occasion on which offers are shown.</summary>
public enum OfferType
{
    None = 0,
    DoubleOffer = 1,
    OutOfMovesOffer = 2,
}
