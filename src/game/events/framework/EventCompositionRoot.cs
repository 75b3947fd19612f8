using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Framework;

/// <summary>The base of what puts one event together, with short ways to the registry and the model.</summary>
public abstract class EventCompositionRoot : ICompositionRoot
{
    protected IServiceLocator services { get; private set; } = null!;

    /// <summary>Takes the makers of those flows and conditions that need arguments. All others are found by their names.</summary>
    protected EventFlowCatalogue flows => get<EventFlowCatalogue>();

    /// <summary>Puts those events together that have no step of their own in the start.</summary>
    public static void composeOthers(IServiceLocator services)
    {
        var events = services.getService<LiveEvents>();
        foreach (var one in LiveEvents.profiles.Where(one => events.find(one.type) == null))
        {
            one.createRoot()?.compose(services);
            if (events.find(one.type) == null)
                Log.error($"[{nameof(LiveEvents)}] {one.type} can't be played: let {one.type}CompositionRoot in {one.GetType().Namespace} end with addEvent(new {one.type}Event())");
        }
    }

    public void compose(IServiceLocator serviceLocator)
    {
        services = serviceLocator;
        compose();
    }

    protected static IPopupManager getPopupManager() => EventStage.popups;

    protected abstract void compose();

    protected T get<T>() => services.getService<T>();

    /// <summary>Fills the fields of a service and registers it.</summary>
    protected TKey register<TKey>(TKey service) where TKey : notnull
    {
        services.registerService(services.injectFields(service));
        return service;
    }

    /// <summary>Fills the fields of a context and gives it to the screens.</summary>
    protected T addContext<T>(string name, T context) where T : DataContext
    {
        GameSession.getModel().registerContext(name, services.injectFields(context));
        return context;
    }

    /// <summary>Fills the fields of an event and gives it its place in the game.</summary>
    protected void addEvent(LiveEvent liveEvent) => get<LiveEvents>().add(services.injectFields(liveEvent));
}
