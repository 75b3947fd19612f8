/*
 * Schedules the countdown on construction and keeps the returned timer, so listeners added or
 * removed later act on that object even when the manager has since put another timer under the
 * same key.
 */
namespace Velmora.Game.Core.Timers;

/// <summary>Starts a named countdown together with its listeners.</summary>
public sealed class ScheduleTimer
{
    private readonly ITimer _timer;

    public ScheduleTimer(string key, int cooldown, Action<int>? onTick, Action? onExpire, ITimerManager timerManager)
    {
        _timer = timerManager.scheduleTimer(key, cooldown);
        AddOnTickListener(onTick);
        AddOnExpireListener(onExpire);
    }

    public void AddOnTickListener(Action<int>? listener) => _timer.onTick += listener;

    /// <summary>
    /// Takes off the last matching listener and changes nothing if there is none.
    /// </summary>
    public void RemoveOnTickListener(Action<int>? listener) => _timer.onTick = (_timer.onTick - listener)!;

    public void AddOnExpireListener(Action? listener) => _timer.onExpire += listener;

    public void RemoveOnExpireListener(Action? listener) => _timer.onExpire = (_timer.onExpire - listener)!;
}
