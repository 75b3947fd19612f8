/*
 * Connects the timer manager to the application's pause, resume and update callbacks from
 * construction until Dispose. On a pause it notes the Unix time and the game clock's passed time;
 * on resume it reports the noted Unix time plus the growth in passed time. The manager subtracts
 * the same Unix time, so only that growth reaches the timers.
 */
using Velmora.Game.App.Session;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Core.Timers;

/// <summary>Drives the timers with the frames of the game and tells them how long it was suspended.</summary>
public sealed class TimerManagerUpdater : IDisposable
{
    private readonly ITimerManager _timerManager;
    private readonly IApplicationActions _applicationActions;
    /// <summary>
    /// Both clocks at the same moment: with passed time 100.0 here and 160.7 on resume, the timers
    /// are moved on by 60 whole seconds.
    /// </summary>
    private (int timestamp, double passed) _suspendedAt;

    public TimerManagerUpdater(ITimerManager timerManager, IApplicationActions applicationActions)
    {
        _timerManager = timerManager;
        _applicationActions = applicationActions;
        _applicationActions.onPause += onPause;
        _applicationActions.onResume += onResume;
        _applicationActions.onUpdate += update;
    }

    public void Dispose()
    {
        _applicationActions.onPause = (_applicationActions.onPause - onPause)!;
        _applicationActions.onResume = (_applicationActions.onResume - onResume)!;
        _applicationActions.onUpdate = (_applicationActions.onUpdate - update)!;
    }

    private void onPause()
    {
        _suspendedAt = (TimeUtils.getUnixTimestamp(), World.current.clock.passedTime);
        _timerManager.onSuspend(_suspendedAt.timestamp);
    }

    /// <summary>The device's clock may have been set meanwhile.</summary>
    private void onResume() =>
        _timerManager.onBecameActive(_suspendedAt.timestamp + (int)(World.current.clock.passedTime - _suspendedAt.passed));

    private void update(float dt) => _timerManager.update(dt);
}
