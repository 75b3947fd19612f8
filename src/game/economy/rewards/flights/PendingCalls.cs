namespace Velmora.Game.Economy.Rewards.Flights;

/// <summary>The later steps of an animation, in real time, that end together.</summary>
public sealed class PendingCalls
{
    private bool _hasEnded;

    public void after(float seconds, Action step) => World.current.delays.add(seconds, true, () =>
    {
        if (!_hasEnded)
            step();
    });

    public void end() => _hasEnded = true;
}
