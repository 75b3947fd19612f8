using Velmora.Game.Account.Progress;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Settings.Rating;

/// <summary>Puts the question together with what decides when to ask it.</summary>
public sealed class RateGameCompositionRoot : ICompositionRoot
{
    public void compose(IServiceLocator serviceLocator)
    {
        var flow = new RateFlowController(serviceLocator.getService<Func<IPopupManager>>(),
            serviceLocator.getService<IEventFlowConflictResolver>(),
            serviceLocator.getService<IPlayerPersistenceManager>(), RateGameRequesterFactory.create(serviceLocator));
        GameSession.getModel().registerContext(RateFlowController.Name, flow);
        new RateGameTriggerpoint(serviceLocator).fulfilled += () => flow.showPopup();
    }
}
