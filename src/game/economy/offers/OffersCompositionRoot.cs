using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Economy.Offers;

/// <summary>Makes the controllers of both kinds of offers, once, however often the store starts.</summary>
public static class OffersCompositionRoot
{
    public static void compose(IServiceLocator registry) => registry.waitServices<ISceneLoader, ILevelProgression>((loader, _) =>
    {
        if (registry.hasService<IDoubleOffersController>())
            return;
        var scenes = new SceneAwaiter(loader);
        registry.registerService<IDoubleOffersController>(new DoubleOffersController(registry, scenes));
        registry.registerService<IOMMOffersController>(new OMMOffersController(registry, scenes));
    });
}
