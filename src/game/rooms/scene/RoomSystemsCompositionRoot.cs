using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;

namespace Velmora.Game.Rooms.Scene;

/// <summary>Puts together the services that live as long as one room.</summary>
public sealed class RoomSystemsCompositionRoot
{
    public void compose(IServiceLocator roomServiceLocator) =>
        roomServiceLocator.registerService(getGlobalServiceLocator().createWithInjection<RoomSelectionController>());

    public IServiceLocator getGlobalServiceLocator() => GameSession.getServiceLocator();
}
