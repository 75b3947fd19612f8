namespace Velmora.Engine;

/// <summary>A call that will be made later, unless it is cancelled.</summary>
public sealed class DelayedCall
{
    private readonly Action _action;
    internal double due;
    private double _left;

    internal DelayedCall(double due, bool isRealTime, Action action)
    {
        this.due = due;
        this.isRealTime = isRealTime;
        _action = action;
    }

    internal bool isRealTime { get; }

    /// <summary>Whether the call still lies ahead.</summary>
    public bool isPending { get; private set; } = true;

    /// <summary>Whether the call was made.</summary>
    public bool isComplete { get; private set; }

    /// <summary>Whether the waiting stands still.</summary>
    public bool isPaused { get; private set; }

    /// <summary>The call will not be made.</summary>
    public void cancel() => isPending = false;

    /// <summary>Stops the waiting until <see cref="resume"/>.</summary>
    public void pause()
    {
        if (isPaused || !isPending)
            return;
        isPaused = true;
        _left = due - now;
    }

    /// <summary>Goes on waiting for what was left.</summary>
    public void resume()
    {
        if (!isPaused)
            return;
        isPaused = false;
        due = now + _left;
    }

    internal void call()
    {
        isPending = false;
        isComplete = true;
        try
        {
            _action();
        }
        catch (Exception e)
        {
            Log.exception(e, "delayed call");
        }
    }

    private double now => isRealTime ? World.current.clock.realTime : World.current.clock.time;
}

/// <summary>The delayed calls of a game.</summary>
public sealed class DelayedCalls
{
    private readonly Clock _clock;
    private readonly List<DelayedCall> _calls = [];

    internal DelayedCalls(Clock clock) => _clock = clock;

    /// <summary>Makes a call after some seconds of game time or of real time, in the next frame at the earliest.</summary>
    public DelayedCall add(float seconds, bool inRealTime, Action action)
    {
        var call = new DelayedCall((inRealTime ? _clock.realTime : _clock.time) + seconds - 1e-6, inRealTime, action);
        _calls.Add(call);
        return call;
    }

    internal void run()
    {
        var count = _calls.Count;
        var hasEnded = false;
        for (var i = 0; i < count; i++)
        {
            var call = _calls[i];
            if (call is { isPending: true, isPaused: false } && (call.isRealTime ? _clock.realTime : _clock.time) >= call.due)
                call.call();
            hasEnded |= !call.isPending;
        }
        if (hasEnded)
            _calls.RemoveAll(static c => !c.isPending);
    }
}
