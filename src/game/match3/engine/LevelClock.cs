namespace Velmora.Game.Match3.Engine;

/// <summary>
/// The game time of one level. Everything on the field that takes a while waits here, so that a level runs
/// as fast as its clock is driven, and nothing that waited for it outlives it.
/// </summary>
public sealed class LevelClock
{
    /// <summary>Absorbs what rounding adds up over many frames, far below the length of one.</summary>
    private const double TOLERANCE = 1e-5;

    private readonly PriorityQueue<LevelTimer, (double due, long order)> _pending = new();
    private long _order;
    private long _lastOrderOfFrame;

    /// <summary>Seconds since the level began.</summary>
    public double now { get; private set; }

    /// <summary>Calls back after that many seconds, at the earliest when the clock next advances.</summary>
    public LevelTimer after(double seconds, Action action)
    {
        var timer = new LevelTimer(action);
        start(timer, seconds);
        return timer;
    }

    /// <summary>Lets an async method wait. It goes on inside the clock's frame, or never when the level ends first.</summary>
    public LevelWait wait(double seconds) => new(this, seconds);

    /// <summary>Lets one frame pass and calls back what has come due, earliest first.</summary>
    public void advance(double seconds)
    {
        now += seconds;
        _lastOrderOfFrame = _order;
        while (_pending.TryPeek(out var timer, out var key) && key.due <= now + TOLERANCE)
        {
            if (key.order > _lastOrderOfFrame)
                break;
            _pending.Dequeue();
            timer.run();
        }
    }

    /// <summary>Forgets everything that waits.</summary>
    public void clear() => _pending.Clear();

    /// <summary>Sets a timer going that is new or has run.</summary>
    internal void start(LevelTimer timer, double seconds)
    {
        timer.isWaiting = true;
        _pending.Enqueue(timer, (now + Math.Max(0, seconds), ++_order));
    }
}
