/*
 * Adds the seconds of the current run to the total that earlier runs stored, and fires when the
 * sum reaches an hour within the first day. The constructor reads that total and schedules a timer
 * only while the goal is still open; its ticks call update, which either stores the new sum or
 * fires, marks the setting and removes the timer.
 */
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;

namespace Velmora.Game.Tracking.Triggers;

/// <summary>The player has played for an hour, over all runs, within a day of the installation.</summary>
public sealed class Spent60MinutesFirstDayTriggerPoint : TrackingEventTriggerPoint
{
    private const string SPENT_KEY = "TimeSpentInGameKey";
    private const string TIMER = "spent60MinutesFirstDayTimerKey";
    private const int HOUR = TimeUtils.SECONDS_IN_AN_HOUR;
    /// <summary>
    /// Stored in place of a total, it keeps later runs from scheduling the timer.
    /// </summary>
    private const int FIRED = -1;

    private readonly Func<int> _getTimeSinceInstall;
    private readonly Func<int> _getTimeSinceStart;
    private readonly StoredSettings _settings;
    private readonly ITimerManager _timers;
    private int _timeSpentInGame;

    public Spent60MinutesFirstDayTriggerPoint(
        Func<int> getTimeSinceInstall, Func<int> getTimeSinceStart, StoredSettings settings, ITimerManager timers)
    {
        (_getTimeSinceInstall, _getTimeSinceStart, _settings, _timers) = (getTimeSinceInstall, getTimeSinceStart, settings, timers);
        _timeSpentInGame = settings.getInt(SPENT_KEY);
        if (_timeSpentInGame != FIRED && isFirstDay)
            timers.scheduleTimer(TIMER, HOUR + 1).onTick += _ => update();
    }

    private bool isFirstDay => _getTimeSinceInstall() < TimeUtils.SECONDS_IN_A_DAY;

    public void update()
    {
        if (_timeSpentInGame == FIRED)
            return;
        // The field keeps the earlier runs' total, so 3000 stored and 600 in this run give 3600.
        var total = _timeSpentInGame + _getTimeSinceStart();
        if (total < HOUR || !isFirstDay)
        {
            _settings.setInt(SPENT_KEY, total);
            return;
        }
        fire();
        _settings.setInt(SPENT_KEY, _timeSpentInGame = FIRED);
        _timers.tryRemoveTimer(TIMER);
    }
}
