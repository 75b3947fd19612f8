/*
 * Connects trigger points, each watching for one moment in a player's progress, with the event
 * sent when it completes. registerTriggerpoints fetches the holder first; watch then stores each
 * point there, where other code finds it by its class, and attaches the action. Progress steps end
 * in sendProgressionEvent, while other points build their own events or call onRewardApplied. The
 * install date in the settings is shared by the points that measure the first day.
 */
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Tracking.Attribution;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.State;
using Velmora.Game.Tracking.Triggers;

namespace Velmora.Game.Tracking;

/// <summary>The moments of a player's progress that are watched for, and what is reported of each.</summary>
public sealed partial class TrackingSystem
{
    private const string kInstallDate = "InstallDate";

    private readonly CoinsGainedTriggerPoint _coinsGainedTriggerPoint = new();
    private ITriggerPointsHolder _triggerPoints = null!;

    private static int installDate => World.current.settings.getInt(kInstallDate);

    /// <summary>
    /// Both ends count: 1 and 13 are in range, 0 and 14 are not.
    /// </summary>
    public static bool isLevenInRange(int level) => level is >= 1 and <= 13;

    /// <summary>
    /// Builds the name of an enum member: level 3 gives FINISHED_TUTOTIAL_FOR_LEVEL_3. The spelling
    /// must match the member exactly, or the result is UNKNOWN and no event is sent.
    /// </summary>
    public static ProgressionTriggerpoints getTutorialProgressionForLevel(int level) =>
        findProgression($"FINISHED_TUTOTIAL_FOR_LEVEL_{level}");

    public static ProgressionTriggerpoints getProgressionForLevel(int level) => findProgression($"LEVEL_{level}_COMPLETED");

    private static ProgressionTriggerpoints findProgression(string name) =>
        Enum.TryParse<ProgressionTriggerpoints>(name, out var found) ? found : ProgressionTriggerpoints.UNKNOWN;

    /// <summary>
    /// An install date of 0 means none is stored; without this check the whole Unix time would pass
    /// for time since the install.
    /// </summary>
    private static int getTimePassedSinceFirstInstall() => installDate == 0 ? 0 : TimeUtils.getUnixTimestamp() - installDate;

    private void registerTriggerpoints()
    {
        _triggerPoints = _services.getService<ITriggerPointsHolder>();
        // This point is a field and bypasses watch, because raiseEvent calls it directly.
        _coinsGainedTriggerPoint.onComplete += _ => deferGainedEvents();
        watchProgression();
        watch(new DeviceEventTriggerPoint(), _ => send(new DeviceEvent(getSessionId()), container.deviceInfo));
        watch(new Pass30LevelsFirstDayTriggerPoint(static () => installDate, TimeUtils.getUnixTimestamp));
        // The cast unboxes, so the point must pass exactly this tuple type and never null.
        watch(new RewardAppliedTriggerPoint(_services), applied => onRewardApplied(((int, RewardTypes, float))applied!));
        var attribution =
            watch(new AppleSearchAdsAttributionTriggerPoint(new AttributionDataReceiver(_services.getService<IAttributionTokenGetter>())),
                data => addEvent(new AppleSearchAdsAttributionEvent(getSessionId(), (AttributionEventData)data!)));
        watch(new HapticSupportTriggerPoint(), data => send(new HapticSupportEvent(getSessionId()), (HapticSupportData)data!));
        watch(new Spent60MinutesFirstDayTriggerPoint(
            getTimePassedSinceFirstInstall, static () => (int)World.current.clock.realTime, World.current.settings,
            _services.getService<ITimerManager>()));
        // Asked for only now, when the handler is attached, so an answer that comes at once is not
        // lost.
        attribution.requestData();
    }

    private void watchProgression()
    {
        watch(new InstallTriggerPoint(), _ =>
        {
            sendProgressionEvent(ProgressionTriggerpoints.GAME_INSTALL);
            // The date is the moment at which this point completes, and later first-day
            // measurements count from it.
            World.current.settings.setInt(kInstallDate, TimeUtils.getUnixTimestamp());
        });
        watch(new PlayerNameSetTriggerPoint(), _ => sendProgressionEvent(ProgressionTriggerpoints.PLAYER_NAME_SET));
        watch(new BlueprintClosedInFirstRoomTriggerPoint(),
            _ => sendProgressionEvent(ProgressionTriggerpoints.BLUEPRINT_CLOSED_IN_FIRST_ROOM));
        watch(new FirstBoxOpenedInFirstRoomTriggerPoint(),
            _ => sendProgressionEvent(ProgressionTriggerpoints.FIRST_BOX_OPENED_IN_FIRST_ROOM));
        watch(new FirstRoomCustomizeTriggerPoint(), _ => sendProgressionEvent(ProgressionTriggerpoints.FIRST_ROOM_CUSTOMISE));
        watch(new FirstRoomCompleteTriggerPoint(), _ => sendProgressionEvent(ProgressionTriggerpoints.FIRST_ROOM_COMPLETE));
        watch(new FinishTutorialForLevelTriggerPoint(), level => sendProgressionEvent(getTutorialProgressionForLevel((int)level!)));
        watch(new LevelCompletedTriggerPoint(), level => sendProgressionEvent(getProgressionForLevel((int)level!)));
    }

    /// <summary>
    /// Without an action the point is only registered, since adding null to an event changes
    /// nothing. Returns the point so that the caller can go on using it.
    /// </summary>
    private T watch<T>(T point, Action<object?>? action = null) where T : TrackingEventTriggerPoint
    {
        _triggerPoints.registerTriggerpoint(point);
        point.onComplete += action;
        return point;
    }

    private void sendProgressionEvent(ProgressionTriggerpoints triggerpoint)
    {
        // Levels without a member of their own end here, so callers need not check the range
        // first.
        if (triggerpoint != ProgressionTriggerpoints.UNKNOWN)
            addEvent(new ProgressionEvent(getSessionId(), triggerpoint));
    }
}
