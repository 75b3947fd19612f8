/*
 * Keeps countdowns by name and moves them on with each update, which runs in three steps: advance
 * lowers the values and sends ticks, callExpired calls the listeners of those that ended, and
 * removeTimers drops what is finished or was marked. A return from suspension is one update with
 * the whole gap as its step.
 */
namespace Velmora.Game.Core.Timers;

/// <inheritdoc cref="ITimerManager"/>
public sealed partial class TimerManager : ITimerManager
{
    private readonly OrderedDictionary<string, ITimer> _timers = [];
    /// <summary>
    /// Removal waits here until the end of the update, so that the index loop does not skip an
    /// entry when a listener removes a timer.
    /// </summary>
    private readonly HashSet<string> _timersToRemove = [];
    /// <summary>
    /// When a listener throws, the names behind it stay here and get their call in the next update.
    /// </summary>
    private readonly List<string> _timersToExpire = [];
    private readonly List<string> _expired = [];
    private int? _suspendTimestamp;

    public ITimer scheduleTimer(string timerKey, int seconds)
    {
        var timer = new Timer();
        timer.set(seconds);
        _timers[timerKey] = timer;
        // A mark left from the old timer would otherwise drop the new one.
        _timersToRemove.Remove(timerKey);
        return timer;
    }

    public ITimer? getTimer(string timerKey) => _timers.GetValueOrDefault(timerKey);

    public bool hasTimer(string timerKey) => _timers.ContainsKey(timerKey);

    public void removeTimer(string timerKey) => _timersToRemove.Add(timerKey);

    public void update(float dt)
    {
        for (var i = 0; i < _timers.Count; i++)
            advance(_timers.GetAt(i), dt);

        try
        {
            callExpired();
        }
        finally
        {
            // Runs also when a listener throws, so its ended timer still goes before the exception
            // reaches the caller.
            removeTimers();
        }
    }

    public void onSuspend(int timestamp) => _suspendTimestamp = timestamp;

    public void onBecameActive(int timestamp)
    {
        // Without a suspension there is no time to catch up.
        if (_suspendTimestamp is { } suspended)
            update(timestamp - suspended);
        // Keeps a second resume from counting the same gap again.
        _suspendTimestamp = null;
    }

    private void advance(KeyValuePair<string, ITimer> entry, float dt)
    {
        var timer = entry.Value;
        var before = timer.value;
        var secondsLeft = Math.Ceiling(before - dt);
        // Ticks when the rounded-up seconds drop: 2.1 less 0.2 is 1.9, so 3 becomes 2 and onTick
        // gets 2. A long step ticks once, with 0 at the lowest.
        if (secondsLeft < Math.Ceiling(before))
        {
            var shown = (int)Math.Max(secondsLeft, 0);
            timer.onTick(shown);
            if (shown < 1 && !_timersToExpire.Contains(entry.Key))
                _timersToExpire.Add(entry.Key);
        }
        if (before > 0)
            timer.value -= dt;
    }

    private void callExpired()
    {
        // Each is taken off the list before its listener runs, so that one that fails is not called again.
        while (_timersToExpire.Count > 0)
        {
            var key = _timersToExpire[0];
            _timersToExpire.RemoveAt(0);
            _expired.Add(key);
            _timers.GetValueOrDefault(key)?.onExpire();
        }
    }

    private void removeTimers()
    {
        // A listener may have set its timer going again, or started a new one under the name.
        foreach (var key in _expired)
            if (_timers.GetValueOrDefault(key) is not { value: > 0 })
                _timersToRemove.Add(key);
        _expired.Clear();

        foreach (var key in _timersToRemove)
            _timers.Remove(key);
        _timersToRemove.Clear();
    }
}
