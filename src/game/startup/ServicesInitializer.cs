using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Match3.View;
using Velmora.Game.Match3.View.Layers;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Startup;

/// <summary>
/// Brings the services of the game up in three phases: the infrastructure in the session's first frame, what needs the
/// configurations after their first load, and what needs the player after the first login. Each phase is a table of
/// numbered steps in a file of its own; a subsystem adds its step there.
/// </summary>
public sealed partial class ServicesInitializer(GameSession session) : IServicesInitializer
{
    private const float SECONDS_TO_THE_LOBBY = 3;

    private IServiceLocator _services = null!;

    public void initServices(IServiceLocator serviceLocator)
    {
        _services = serviceLocator;
        TimeUtils.rememberInstallTime();
        infrastructure.run();
        session.run(startWithDelay());
        session.OnInitComponents();
        session.areComponentsInitialized = true;
    }

    /// <summary>What would make the first frame longer than it has to be, and last what only a level needs.</summary>
    private IEnumerator<Wait> startWithDelay()
    {
        yield return Wait.picture;
        registerVibrationManager();
        yield return Wait.picture;
        GFXLoader.instance.preinitEffects();
        yield return Wait.seconds(SECONDS_TO_THE_LOBBY);
        CellModifierPrefabsProvider.load();
    }

    /// <summary>A step that registers a service, unless there is one already.</summary>
    private Action register<T>(Func<T> create) => () =>
    {
        if (!_services.hasService<T>())
            _services.registerService(create());
    };

    /// <summary>A step that adds a component to the session and registers it.</summary>
    private Action add<TKey, T>() where T : Component, TKey, new() => register<TKey>(() => session.sceneObject.add<T>());

    private T get<T>() => _services.getService<T>();

    private static IPopupManager getPopupManager() => GameSession.Instance?.getPopupManager() ?? new NullObjectPopupManager();

    private void track(LoadingSteps step, string details) =>
        _services.waitService<ILoadingStepsTracker>(tracker => tracker.track(step, details));
}
