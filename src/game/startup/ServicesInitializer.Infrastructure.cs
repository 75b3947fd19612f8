/*
 * Registers the services that the later phases build on, such as the scene loader, the socket, the
 * timers and the tracking. The table is run from initServices, and its steps go through the shared
 * registry: a service that is already there is kept, and a new one becomes available to the steps
 * after it. Steps that need something not yet registered leave a wait and finish when it arrives,
 * even if that is in a later phase. Step 22 sets up the configurations and so opens the way to the
 * second phase. The haptics are left out of the table and follow a little later from
 * startWithDelay.
 */
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Platform;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Parameters;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Timers;
using Velmora.Game.Core.Ui;
using Velmora.Game.Debug;
using Velmora.Game.Economy;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Events.Framework.Progression;
using Velmora.Game.Level.Tutorial;
using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Feedback;
using Velmora.Game.Match3.Fill.Colors;
using Velmora.Game.Match3.Fill.Statistics;
using Velmora.Game.Match3.Matching.Patterns;
using Velmora.Game.Match3.View;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Notifications;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Ui.Images;
using Velmora.Game.Rooms.Screens.Hud;
using Velmora.Game.Rooms.Screens.Popups;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Rooms.Screens.Story;
using Velmora.Game.Tracking;
using Velmora.Game.Tracking.Contact;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Startup;

/// <summary>The first phase: what everything else stands on.</summary>
public sealed partial class ServicesInitializer
{
    /// <summary>
    /// The order carries dependencies: IApplicationActions from step 4 is needed in steps 7 and 11,
    /// and the socket of step 13, which itself needs step 10, in steps 15, 17 and 22. Where
    /// register has no type argument, the key is the return type of the factory. Popup users
    /// receive the method getPopupManager instead of a manager, because it gives a null object
    /// until the session has a real one, and step 26 registers that method itself as a service.
    /// </summary>
    private StartupPhase infrastructure => new("infrastructure")
    {
        { 1, add<IOnlineServicesInitializer, OnlineServicesInitializer>() },
        { 2, register(GameSession.getModel) },
        { 3, register<IFileEncryption>(
            () => new AESFileEncryption(ApplicationConstants.ENCRIPTION_KEY, ApplicationConstants.ENCRIPTION_VECTOR)) },
        { 4, add<IApplicationActions, ApplicationActions>() },
        { 5, add<ISceneLoader, SceneLoader>() },
        { 6, register<IPlayerBanManager>(() => new PlayerBanManager()) },
        { 7, registerTimerManager },
        { 8, register<IServerTimestampHolder>(() => new ServerTimestampHolder()) },
        { 9, register<IGameParametersProvider>(() => new GameParametersProvider().fillParameters()) },
        { 10, register<IDeviceIdentifierProvider>(() => new DeviceIdentifierProvider()) },
        { 11, register<IConnectionChecker>(() => new ConnectionChecker(get<IApplicationActions>(), _services)) },
        { 12, register(AttributionTokenGetterFactory.create) },
        { 13, registerSocketConnectionProvider },
        { 14, register<IReconnectionScreenController>(() => new ReconnectionScreenController(_services, getPopupManager)) },
        { 15, register<IConnectionUnavailableScreenController>(() =>
            new ConnectionUnavailableScreenController(getPopupManager, get<IConnectionChecker>(), get<ISocketConnectionProvider>())) },
        { 16, register(() => CommandReceiverFactory.create(_services)) },
        { 17, register<ICommandSender>(() => new SocketCommandSender(get<ISocketConnectionProvider>(), get<IServerTimestampHolder>())) },
        { 18, register<IApplicationUpdateChecker>(() => new ApplicationUpdateChecker(getPopupManager, _services, get<IModel>())) },
        { 19, registerSoundSettings },
        { 20, register<ILanguageSettings>(() => new LanguageSettings()) },
        { 21, register<ICharactersProvider>(CharactersProvider.load) },
        { 22, registerConfigManager },
        { 23, register<IDialogMonitor>(() => new DialogMonitor(getPopupManager)) },
        { 24, register<IPopupConflictsMonitor>(() => new PopupConflictsMonitor(getPopupManager)) },
        { 25, register<IPopupAwaiter>(() => new PopupAwaiter(getPopupManager)) },
        { 26, register<Func<IPopupManager>>(() => getPopupManager) },
        { 27, register<IEventFlowConflictResolver>(() => new EventFlowConflictResolver()) },
        { 28, register<IApplicationLogsSender>(() => new ApplicationLogsSender(_services)) },
        { 29, () => NotificationServices.register(_services) },
        { 30, setupInstallerPackage },
        { 31, () => _services.waitService<ISceneLoader>(scenes => register<IIconsCreator>(() => new IconsCreator(scenes))()) },
        { 32, registerLoadingStepsTracker },
        { 33, registerContactUsEventTracker },
        { 34, register<IMaintenanceController>(() => new MaintenanceController(_services, getPopupManager, get<IModel>())) },
        { 35, registerTrackingSystem },
        { 36, register<IGlobalContextInitializer>(() => new GlobalContextInitializer(_services)) },
        { 37, () => get<IModel>().registerContext(TutorialContext.NAME, new TutorialContext()) },
        { 38, () => get<IModel>().registerContext(SceneUIContext.NAME, new SceneUIContext()) },
        { 39, register<ISpecialLevelsDownloader>(() => new SpecialLevelsDownloader()) },
        { 40, register<IPlayerFieldBehaviourManager>(() => new PlayerFieldBehaviourManager()) },
        { 41, () => EconomyServices.registerRewardPopup(_services, session) },
        { 42, register<IKeyboardInputListener>(TouchKeyboardListener.Create) },
        { 43, watchFrameRate },
        { 45, register<IEventsProgressionRewardFlowAvailabilityProvider>(
            () => new EventsProgressionRewardFlowAvailabilityProvider(_services)) },
        { 46, precacheM3Components },
        { 47, () => get<IEventManager>().addListener(RoomSceneEvents.COMMANDS_BOUND, DebugServices.bind) },
    };

    private void registerTimerManager()
    {
        // One check covers both registrations, so that the manager and its updater are set up as a
        // pair or not at all.
        if (_services.hasService<ITimerManager>())
            return;
        var timers = new TimerManager();
        // The updater is handed the same TimerManager that is registered below, so the timers that
        // other services create through the registry are the ones it works on.
        _services.registerService(new TimerManagerUpdater(timers, get<IApplicationActions>()));
        _services.registerService<ITimerManager>(timers);
    }

    private void registerSocketConnectionProvider()
    {
        // Returning here also skips the subscription below, so a reconnection isn't tracked twice
        // for one socket.
        if (_services.hasService<ISocketConnectionProvider>())
            return;
        var address = EnvironmentLinks.SOCKET_API;
        Log.info("[ServicesInitializer] socket api url : " + address);
        var socket = new SocketConnectionProvider(address, get<IDeviceIdentifierProvider>());
        _services.registerService<ISocketConnectionProvider>(socket);
        // The socket can reconnect before the tracking is up. The step is then held by track until
        // ILoadingStepsTracker is registered.
        socket.onReconnecting += () => track(LoadingSteps.SocketReconnection, "");
    }

    private void registerSoundSettings()
    {
        // Sound settings live in the player's data, so the service appears only once the progress
        // manager does; whoever needs it earlier has to wait for it. The manager passed to the
        // callback is ignored in favour of the get method, which lets the settings look the
        // manager up in the registry when they use it.
        if (!_services.hasService<ISoundSettings>())
            _services.waitService<IPlayerPersistenceManager>(_ =>
                _services.registerService<ISoundSettings>(new SoundSettingsBasedInPlayerData(get<IPlayerPersistenceManager>)));
    }

    /// <summary>Each upload of the progress says which store the game came from.</summary>
    private void setupInstallerPackage() =>
        _services.waitServices<IClientServerAPI, IPlayerPersistenceManager>((api, progress) =>
            api.onUserDataStartUploading += () => progress.player.installerPackage = VendorProvider.getInstallerPackageName());

    private void registerLoadingStepsTracker()
    {
        // First link of a chain that step 35 completes: the registration of ITrackingSystem lets
        // this tracker be created, and the tracker in turn releases the held calls of track and
        // the wait in registerContactUsEventTracker.
        if (!_services.hasService<ILoadingStepsTracker>())
            _services.waitServices<ISceneLoader, ITrackingSystem>((scenes, tracking) =>
                _services.registerService<ILoadingStepsTracker>(new LoadingStepsTracker(scenes, tracking)));
    }

    /// <summary>
    /// Only the loading steps tracker has to be waited for. The other services come from earlier
    /// steps of this table and are fetched when the wait ends, and the trailing () then runs the
    /// registration at once.
    /// </summary>
    private void registerContactUsEventTracker() =>
        _services.waitService<ILoadingStepsTracker>(steps => register<IContactUsEventTracker>(() =>
            new ContactUsEventTracker(get<IModel>(), get<IDeviceIdentifierProvider>(), get<IConnectionChecker>(),
                get<IServerTimestampHolder>(), steps, get<ISceneLoader>()))());

    private void registerTrackingSystem()
    {
        if (_services.hasService<ITrackingSystem>())
            return;
        // The holder goes first, so that it is already in the registry when the tracking system is
        // created and when services waiting for ITrackingSystem are woken.
        register<ITriggerPointsHolder>(() => new TriggerPointsHolder())();
        add<ITrackingSystem, TrackingSystem>()();
    }

    /// <summary>The tables of the field, so that no level has to wait for them.</summary>
    private static void precacheM3Components()
    {
        // These calls fill static tables and need no service, so the step could stand anywhere in
        // the phase.
        ColorChooseHelper.prealocate();
        PatternsOfCombinations.initialize();
        PatternsOfExplosions.initialize();
    }

    private void watchFrameRate()
    {
        // The new manager isn't registered, so it can't be fetched from the registry. The handler
        // below is a static method and needs no reference to it.
        _services.createWithInjection<TargetFrameRateManager>();
        // Each level has a monitor of its own.
        _services.waitService<IMatchMonitor>(static monitor => monitor.onStartSwitch += TargetFrameRateManager.onStartSwitch);
    }

    /// <summary>
    /// Called from startWithDelay after the first wait for a picture, not from the table. While the
    /// phases' early steps run, the haptic services may still be missing, so code that runs that
    /// early can't simply get them.
    /// </summary>
    private void registerVibrationManager()
    {
        if (_services.hasService<IHapticEffectPlayer>())
            return;
        // Must come before the controller, whose factory gets the player from the registry as soon
        // as the trailing () runs it.
        _services.registerService<IHapticEffectPlayer>(new HapticEffectPlayer());
        register<IHapticEventsController>(() => new HapticEventsController(get<IHapticEffectPlayer>(), HapticEffectsProvider.load()))();
    }
}
