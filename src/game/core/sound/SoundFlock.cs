namespace Velmora.Game.Core.Sound;

/// <summary>A sound that many things make at once, such as landing pieces and coins. It is heard at most ten times a second.</summary>
public sealed class SoundFlock
{
    /// <summary>A little less than a tenth of a second, so that a flock in step with that isn't halved.</summary>
    private const double gap = 0.095;

    private Climb? _climb;

    [Field] public SoundKeys key;

    /// <summary>What is heard first, second and so on while they keep coming; the last one repeats.</summary>
    [Field] public List<SoundClip> steps = [];

    /// <summary>What is to be heard now, if anything.</summary>
    public SoundClip? next(double now)
    {
        _climb ??= new Climb(gap, steps.Count);
        return _climb.next(now) is { } step ? steps[step] : null;
    }
}
