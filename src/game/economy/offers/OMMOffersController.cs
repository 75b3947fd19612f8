using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Offers;

/// <inheritdoc cref="IOMMOffersController"/>
public sealed class OMMOffersController(IServiceLocator services, ISceneAwaiter scenes)
    : OffersController(Scenes.RoomScene, OfferType.OutOfMovesOffer, GameFeatures.OUT_OF_MOVES_OFFERS, services, scenes),
        IOMMOffersController;
