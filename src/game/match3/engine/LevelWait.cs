/*
 * Makes a pause on the level's clock awaitable: IsCompleted is false, so the awaiting method hands
 * its remainder to OnCompleted, which schedules it with LevelClock.after.
 */
using System.Runtime.CompilerServices;

namespace Velmora.Game.Match3.Engine;

/// <summary>What <see cref="LevelClock.wait"/> returns; awaited at once.</summary>
public readonly struct LevelWait(LevelClock clock, double seconds) : INotifyCompletion
{
    public bool IsCompleted => false;

    public LevelWait GetAwaiter() => this;

    public void GetResult()
    {
    }

    public void OnCompleted(Action continuation) => clock.after(seconds, continuation);
}
