namespace Velmora.Game.Economy.Offers;

/// <summary>The offers in the room and at the head of the shop.</summary>
public interface IDoubleOffersController : IOffersController;
