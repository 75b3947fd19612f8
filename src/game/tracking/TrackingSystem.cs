using Velmora.Game.Account.Levels;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Tracking.Firebase;
using Velmora.Game.Tracking.State;
using Velmora.Game.Tracking.Triggers;
using Velmora.Game.Tracking.Upload;

namespace Velmora.Game.Tracking;

/// <summary>The game's analytics: keeps their state, makes events of what is reported, and brings these to the tracking server.</summary>
public sealed partial class TrackingSystem : Component, ITrackingSystem
{
    private static readonly Shared<TrackingSystem?> _instance = new();

    private readonly TrackingFile _dataFile = new("TrackingData.json", nameof(TrackingSystem));
    private readonly DeferredEventsProvider _deferredEvents = new("deferredEvents.json");
    private readonly FirebaseAnalyticsEventSender _firebase = new();

    /// <summary>What was reported before the first login, and has not reached the state yet.</summary>
    private readonly List<(Tracking type, TrackingParam value)> _trackingParamsQueue = [];

    private IServiceLocator _services = null!;
    private TrackingUploader _uploader = null!;
    private bool _hasLoggedIn;
    private bool _isGeoDataChecked;

    public static TrackingSystem? Instance => _instance.value;

    public bool enabledTrackingSystem { get; private set; } = true;

    public bool hasSocketConnection => _uploader.hasSocketConnection;

    public TrackingContainer container { get; private set; } = null!;

    public EventQueue queue { get; } = new();

    public void disable() => enabledTrackingSystem = false;

    public void addEvent(TrackingEvent _event)
    {
        if (!enabledTrackingSystem)
            return;
        _event.packVersion = ReportedGame.packVersion;
        queue.add(_event);
    }

    public void saveData()
    {
        _dataFile.write(container);
        saveEvents();
    }

    public void saveEvents() => queue.save();

    public void resetData()
    {
        var sessionId = getSessionId();
        container = new TrackingContainer();
        saveData();
        // The server names a session only when the socket connects.
        container.session.sessionId = sessionId;
        beginSession();
        lookUpAddress(saveData, Log.info);
        World.current.settings.setInt(ApplicationConstants.TRAKING_INSTALL_PREFS_KEY, 0);
        World.current.settings.save();
    }

    public int getSessionId() => container.session.sessionId;

    public void Invoke(Tracking type, TrackingParam value)
    {
        if (_hasLoggedIn)
            container.onChangeValueEventHandler(type, value);
        else
            _trackingParamsQueue.Add((type, value));
        raiseEvent(type, value);
    }

    protected override void onCreated()
    {
        _instance.value = this;
        _services = GameSession.getServiceLocator();
        _uploader = new TrackingUploader(_services, queue, () => container, onUnknownDevice);
        _deferredEvents.load();
        queue.load();
        loadData();
        sendDefferedEvents();
        registerTriggerpoints();
        _services.waitService<IClientServerAPI>(api => api.ensureAuthComplete(_ => authProcessCompleted()));
    }

    protected override void onFrame()
    {
        if (_isGeoDataChecked)
            _uploader.sendWhenReady();
        if (!World.current.isPaused)
            container.update(World.current.clock.deltaTime);
    }

    protected override void onPaused()
    {
        _coinsGainedTriggerPoint.onApplicationSuspent();
        suspend();
    }

    protected override void onResumed()
    {
        if (!container.levelData.levelStarted)
            return;
        container.levelData.suspendedDuringPlaying = false;
        container.session.levelsExit = Math.Max(0, container.session.levelsExit - 1);
    }

    protected override void onQuitting()
    {
        // A pause has counted the level as left already.
        if (!World.current.isPaused)
            suspend();
        _uploader.Dispose();
    }

    protected override void onDestroyed()
    {
        _uploader.Dispose();
        _instance.value = null;
    }

    private void loadData()
    {
        var stored = _dataFile.read<TrackingContainer>();
        container = stored ?? new TrackingContainer();
        if (stored != null)
            return;
        Log.info("Create new tracking data");
        Log.info("Tracking data file = " + _dataFile.path);
        saveData();
    }

    private void authProcessCompleted()
    {
        _hasLoggedIn = true;
        beginSession();
        container.userData.lives = 0;
        // A level that was running at the end of the last run must be reported before anything of this run touches its record.
        handleLevelInteruptionLogic();
        foreach (var (type, value) in _trackingParamsQueue)
            container.onChangeValueEventHandler(type, value);
        _trackingParamsQueue.Clear();
        lookUpAddress(() => onGeoDataChecked(true), _ => onGeoDataChecked(false));
        _triggerPoints.get<HapticSupportTriggerPoint>()?.onTrackingInitialized();
    }

    private void beginSession()
    {
        if (GameSession.findService<ILevelProgression>()?.getCurrentLevelId() is { } level)
        {
            container.session.setCurrentLevel(level.id);
            container.session.setCurrentLevelVersion(level.version);
        }
        container.getSceneManager = GameSession.findService<ISceneLoader>;
        container.getLives = static () => GameSession.Instance?.GetLives() ?? 0;
        container.isLevelStarted = () => container.levelData.levelStarted;
        container.initialize(_services.getService<IDeviceIdentifierProvider>().getDeviceId());
        // Only changes are reported, and the progress may come from another device.
        container.currencyData.coinsBalance = ReportedGame.balanceOf(CurrencyTypes.COINS);
        container.currencyData.crystalsBalance = ReportedGame.balanceOf(CurrencyTypes.CRYSTALS);
    }

    private void lookUpAddress(Action onKnown, Action<string> onError)
    {
        // Where nobody takes the events, nobody is asked for the address either.
        if (!_uploader.hasServer)
        {
            onError("no tracking server is set");
            return;
        }
        IpChecker.create().getIp(address =>
        {
            container.deviceInfo.setIp(address);
            onKnown();
        }, onError);
    }

    private void onGeoDataChecked(bool hasAddress)
    {
        _isGeoDataChecked = true;
        _triggerPoints.get<InstallTriggerPoint>()?.onTrackingInitializedAndGeoDataReceived();
        _triggerPoints.get<DeviceEventTriggerPoint>()?.onGeoDataReceived(hasAddress);
    }

    private void onUnknownDevice()
    {
        if (!string.IsNullOrEmpty(container.deviceInfo.ip))
            _triggerPoints.get<DeviceEventTriggerPoint>()?.onUnknownDeviceRecieved();
    }

    private void suspend()
    {
        if (!_hasLoggedIn)
            return;
        if (container.levelData.levelStarted && GameSession.findService<ILevelController>() is { } level)
        {
            container.levelData.suspendedDuringPlaying = true;
            container.session.levelsExit++;
            Invoke(Tracking.LEVEL_INTERRUPED, new TrackingParam(level.levelHistory.countOfMoves));
        }
        container.session.updateEndTime();
        _deferredEvents.save();
        saveData();
    }
}
