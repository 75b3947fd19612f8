namespace Velmora.Game.Economy.Offers;

/// <summary>The offers that are shown when the moves have run out.</summary>
public interface IOMMOffersController : IOffersController;
