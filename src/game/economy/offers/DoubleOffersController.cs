using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Store;

namespace Velmora.Game.Economy.Offers;

/// <inheritdoc cref="IDoubleOffersController"/>
public sealed class DoubleOffersController(IServiceLocator services, ISceneAwaiter scenes)
    : OffersController(Scenes.RoomScene, OfferType.DoubleOffer, GameFeatures.DOUBLE_OFFERS, services, scenes), IDoubleOffersController;
