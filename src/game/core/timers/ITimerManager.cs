namespace Velmora.Game.Core.Timers;

/// <summary>All countdowns of the game, by name. They go on while the game is suspended.</summary>
public interface ITimerManager
{
    /// <summary>Starts a countdown in place of the one that had the name before.</summary>
    ITimer scheduleTimer(string timerKey, int seconds);

    /// <summary>The timer of that name, or null.</summary>
    ITimer? getTimer(string timerKey);

    bool hasTimer(string timerKey);

    /// <summary>Drops the timer at the end of the next update. One that is started under its name before that stays.</summary>
    void removeTimer(string timerKey);

    void update(float dt);

    /// <param name="timestamp">The Unix time at which the game is suspended.</param>
    void onSuspend(int timestamp);

    /// <param name="timestamp">The same and the seconds until it goes on.</param>
    void onBecameActive(int timestamp);
}
