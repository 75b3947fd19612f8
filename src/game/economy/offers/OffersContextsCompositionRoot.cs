using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Economy.Offers;

/// <summary>Gives the screens the double offer as soon as there is somebody who knows it.</summary>
public static class OffersContextsCompositionRoot
{
    public static void compose(IServiceLocator registry) => registry.waitService<IDoubleOffersController>(controller =>
        Model.instance.registerContext(OffersContext.NAME,
            new OffersContext(registry, controller, static () => GameSession.Instance!.getPopupManager())));
}
