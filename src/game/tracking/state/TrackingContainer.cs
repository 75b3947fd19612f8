/*
 * Routes reported values to the records that hold the state of the analytics. A value enters
 * through onChangeValueEventHandler, which looks up the handler for its type in _handlers and lets
 * it act. Time enters through update, which advances the level and the session together. The
 * session comes into being when it is first read, and initialize starts it afresh once the device
 * is described.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Json;
using static Velmora.Game.Core.Constants.ApplicationConstants;

namespace Velmora.Game.Tracking.State;

/// <summary>The running state of the analytics: every reported value ends up in one of its records, from which events are filled.</summary>
public sealed partial class TrackingContainer
{
    [OmitNull] public TrackingLevelData levelData = new();
    [OmitNull] public TrackingUserData userData = new();
    [OmitNull] public TrackingLivesData livesData = new();
    [OmitNull] public TrackingIAPData iapData = new();
    [OmitNull] public RateData rateData = new();
    [OmitNull] public TrackingCurrencyData currencyData = new();
    [OmitNull] public TrackingRoomData roomData = new();
    public TrackingDeviceInfo deviceInfo = new();

    [JsonIgnore] public Func<bool>? isLevelStarted;
    /// <summary>
    /// Must be set before initialize, which hands it on to the session; without it the session
    /// starts with 0 lives.
    /// </summary>
    [JsonIgnore] public Func<int>? getLives;
    [JsonIgnore] public Func<ISceneLoader?>? getSceneManager;

    private readonly Dictionary<Tracking, Action<TrackingParam>> _handlers = [];

    /// <summary>
    /// Json goes through this field and not through the property, so that saving does not create a
    /// session as a side effect.
    /// </summary>
    [JsonProperty(nameof(session))] private TrackingSession? _session;

    public TrackingContainer()
    {
        handleLevels();
        handleTargets();
        handleCurrencies();
        handlePlayer();
    }

    [JsonIgnore]
    public TrackingSession session
    {
        get
        {
            if (_session == null)
                (_session = new TrackingSession()).initialize();
            return _session;
        }
    }

    /// <summary>Describes the device anew and begins a session.</summary>
    public void initialize(string deviceId)
    {
        deviceInfo.initialize(deviceId);
        session.getLives = getLives;
        session.initialize();
    }

    /// <summary>
    /// A type without a handler is dropped silently.
    /// </summary>
    public void onChangeValueEventHandler(Tracking eventType, TrackingParam value) => _handlers.GetValueOrDefault(eventType)?.Invoke(value);

    public void update(float dt)
    {
        levelData.playTime += dt;
        session.duration += dt;
    }

    /// <summary>
    /// Level 0 stands for no level and fails without a lookup; other levels fail when no record is
    /// kept for them.
    /// </summary>
    public bool tryGetLevelData(int currentLevel, [NotNullWhen(true)] out TrackingComplexLevelData? trackingData) =>
        (trackingData = currentLevel == 0 ? null : levelData.complexData.GetValueOrDefault(currentLevel)) != null;

    public bool tryGetCurrentLevelData([NotNullWhen(true)] out TrackingComplexLevelData? trackingData) =>
        tryGetLevelData(getCurrentLevel(), out trackingData);

    public int getCurrentLevel() => levelData.currentLevel;

    public void removeCurrentLevelData() => levelData.complexData.Remove(getCurrentLevel());

    public void setInitialValuesToBoosters() => levelData.boosters = new int[BOOSTER_TYPES];
}
