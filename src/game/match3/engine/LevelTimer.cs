namespace Velmora.Game.Match3.Engine;

/// <summary>One call that waits on a <see cref="LevelClock"/>.</summary>
public sealed class LevelTimer(Action action)
{
    /// <summary>Whether the call is still to come.</summary>
    public bool isWaiting { get; internal set; }

    /// <summary>Drops the call.</summary>
    public void stop() => isWaiting = false;

    internal void run()
    {
        if (!isWaiting)
            return;
        isWaiting = false;
        action();
    }
}
