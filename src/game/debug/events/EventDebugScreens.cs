using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework;

namespace Velmora.Game.Debug.Events;

/// <summary>Makes the screens of the live events, once, for testers alone: others must not pay for what nobody sees.</summary>
public static class EventDebugScreens
{
    public static void register()
    {
        var (services, model) = (GameSession.getServiceLocator(), GameSession.getModel());
        if (model.getContext<GlobalDebugContext>(GlobalDebugContext.NAME) != null)
            return;
        var screens = services.getService<LiveEvents>()
            .inOrderOf(static places => places.screen).Select(static one => one.createTesterScreen()).ToList();
        foreach (var screen in screens)
            model.registerContext(screen.timerKey, services.injectFields(screen));
        model.registerContext(GlobalDebugContext.NAME, services.injectFields(new GlobalDebugContext(screens)));
    }
}
