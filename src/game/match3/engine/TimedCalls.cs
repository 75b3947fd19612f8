namespace Velmora.Game.Match3.Engine;

/// <summary>
/// Calls of one method that wait on the level's clock, each with its own value.
/// For what happens in every step: it leaves no garbage.
/// </summary>
public sealed class TimedCalls<T>(LevelClock clock, Action<T> method)
{
    private readonly Stack<Call> _spare = [];

    /// <summary>As <see cref="LevelClock.after"/>, but the call can't be stopped.</summary>
    public void after(double seconds, T value)
    {
        var call = _spare.TryPop(out var spare) ? spare : new Call(this);
        call.value = value;
        clock.start(call.timer, seconds);
    }

    private void run(Call call)
    {
        _spare.Push(call);
        method(call.value);
    }

    private sealed class Call
    {
        public readonly LevelTimer timer;
        public T value = default!;

        public Call(TimedCalls<T> owner) => timer = new LevelTimer(() => owner.run(this));
    }
}
