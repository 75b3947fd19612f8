using Velmora.Game.Core.Timers;

namespace Velmora.Game.Clubs.Core;

/// <summary>Counts down the time in which the chest of a finished quest can still be taken.</summary>
public sealed class MemberInfoGracePeriod
{
    public const string timerKey = "team_quest_grace_period_timer_key";

    private ITimerManager? _timerManager;

    /// <summary>The whole seconds left.</summary>
    public int cooldown { get; private set; }

    public bool IsActive => cooldown > 0;

    /// <summary>Starts the countdown, unless it runs already; less than a second ends it. Without timers it stands still.</summary>
    public void setTimer(ITimerManager? timerManager, int cooldown, Action onExpire)
    {
        _timerManager = timerManager;
        if (cooldown < 1)
            disableTimer();
        else if (!IsActive)
        {
            this.cooldown = cooldown;
            if (timerManager != null)
                _ = new ScheduleTimer(timerKey, cooldown, left => this.cooldown = left, onExpire, timerManager);
        }
    }

    public void disableTimer()
    {
        _timerManager?.tryRemoveTimer(timerKey);
        cooldown = 0;
    }
}
