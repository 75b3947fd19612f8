namespace Velmora.Game.Core.Timers;

public static class TimerManagerExtentions
{
    /// <summary>Drops a timer if there is one, and says whether there was.</summary>
    public static bool tryRemoveTimer(this ITimerManager timerManager, string timerKey)
    {
        if (!timerManager.hasTimer(timerKey))
            return false;
        timerManager.removeTimer(timerKey);
        return true;
    }
}
