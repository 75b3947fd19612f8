namespace Velmora.Game.Match3.Engine;

/// <summary>One call that waits on a <see cref="LevelClock"/>.</summary>
public sealed class LevelTimer(Action action)
{
    private Action? _action = action;

    /// <summary>Whether the call is still to come.</summary>
    public bool isWaiting => _action != null;

    /// <summary>Drops the call.</summary>
    public void stop() => _action = null;

    internal void run()
    {
        var action = _action;
        _action = null;
        action?.Invoke();
    }
}
