using Velmora.Game.Core.Timers;
using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Fires again and again after a period, which is asked for anew each time. Nothing waits for one today.</summary>
public sealed class SyncTriggerPoint : ISyncTriggerPoint
{
    private const string SYNC_TIMER_KEY = "SYNC_TIMER";

    private readonly Func<int> _getUpdateTriggerTime;
    private readonly ITimerManager _timerManager;

    public SyncTriggerPoint(Func<int> getUpdateTriggerTime, ITimerManager timerManager)
    {
        _getUpdateTriggerTime = getUpdateTriggerTime;
        _timerManager = timerManager;
        schedule();
    }

    public event Action onSync = () => { };

    // A timer that is started again while it expires stays.
    private void schedule() => _timerManager.scheduleTimer(SYNC_TIMER_KEY, _getUpdateTriggerTime()).onExpire += () =>
    {
        onSync();
        schedule();
    };
}
