namespace Velmora.Engine;

/// <summary>Plays all animators of a running game that are switched on.</summary>
internal sealed class Animators
{
    internal static readonly Shared<Animators> shared = new(static () => new Animators(World.current));

    private readonly List<Animator?> _playing = [];
    private readonly Clock _clock;
    private bool _hasGaps;

    private Animators(World world)
    {
        _clock = world.clock;
        world.onPhase(FramePhase.Animators, run);
    }

    internal void add(Animator animator) => _playing.Add(animator);

    internal void remove(Animator animator)
    {
        var at = _playing.LastIndexOf(animator);
        if (at < 0)
            return;
        _playing[at] = null;
        _hasGaps = true;
    }

    private void run()
    {
        // Those that an event switches on play from the next frame.
        for (int i = 0, count = _playing.Count; i < count; i++)
            _playing[i]?.advance(_clock);
        if (!_hasGaps)
            return;
        _playing.RemoveAll(static x => x == null);
        _hasGaps = false;
    }
}
