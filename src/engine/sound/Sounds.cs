namespace Velmora.Engine;

/// <summary>The sound of one running game. Where nothing is heard, sounds still end on the game's clock.</summary>
internal sealed class Sounds : IDisposable
{
    private const double shortestGap = 0.05;
    private const float overlap = 0.2f;
    private const int mostAtOnce = 12;
    private const double patience = 3;

    private static readonly Shared<Sounds> _current = new(static () => new Sounds(World.current));

    private readonly World _world;
    private readonly Mixer _mixer = new();
    private readonly SoundDevice? _device;
    private readonly ISoundListener? _listener;
    private readonly List<Voice> _voices = [];
    private readonly Queue<(SoundClip clip, double due)> _unprepared = new();

    private Sounds(World world)
    {
        _world = world;
        _device = world.options.isLive ? new SoundDevice(_mixer, world.loop) : null;
        _listener = world.options.listener;
        world.onPauseChanged += paused => _mixer.isPaused = paused;
        world.onPhase(FramePhase.Input, advance);
    }

    internal static Sounds current => _current.value;

    /// <summary>The sound with this resource path, or null.</summary>
    internal static SoundClip? load(string path)
    {
        // Each clip keeps the place that it comes from, and no other: a room that was left must be able to go.
        var clip = ResourceShelf.shared.value.sources.Select(source => SoundClip.load(path, () => source.open(path, ".ogg")))
            .FirstOrDefault(static found => found != null);
        if (clip != null && current._device != null)
            current._unprepared.Enqueue((clip, current.now + patience));
        return clip;
    }

    /// <summary>
    /// Starts a sound. One that is asked for in flocks is heard once; one that begins again within its
    /// first fifth replaces itself; of a dozen at once the oldest makes room.
    /// </summary>
    internal Voice start(SoundClip clip, bool loops, float volume)
    {
        if (!loops)
        {
            if (findLastEffect(clip) is { } last)
            {
                var age = now - last.startedAt;
                if (age < shortestGap - 0.001)
                {
                    last.volume = last.isStopped ? volume : Math.Max(volume, last.volume);
                    last.isStopped = false;
                    return last;
                }
                if (age < clip.length * overlap)
                    last.isStopped = true;
            }
            if (countHeardEffects() >= mostAtOnce)
                (_voices.Find(static x => isHeardEffect(x) && !x.clip.isJingle) ?? _voices.Find(isHeardEffect)!).isStopped = true;
        }
        // A little to one side each time, so that what repeats stays alive.
        var side = loops || clip.isJingle ? 0 : _world.looks.range(-0.15f, 0.15f);
        var samples = _device == null && _listener == null ? null : clip.decode();
        var voice = new Voice(clip, loops, samples) { volume = volume, startedAt = now, side = side };
        if (clip.frames == 0)
            voice.end();
        else
            _mixer.add(voice);
        _voices.Add(voice);
        _listener?.onStarted(clip, loops);
        return voice;
    }

    public void Dispose()
    {
        _device?.Dispose();
        foreach (var voice in _voices)
            voice.end();
    }

    private double now => _world.clock.realTime;

    private static bool isHeardEffect(Voice voice) => !voice.loops && voice.isHeard;

    private int countHeardEffects()
    {
        var count = 0;
        foreach (var voice in _voices)
            if (isHeardEffect(voice))
                count++;
        return count;
    }

    private Voice? findLastEffect(SoundClip clip)
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
            if (_voices[i] is { loops: false, isOver: false } voice && voice.clip == clip)
                return voice;
        return null;
    }

    private void advance()
    {
        _device?.tend();
        if (_listener != null)
            letHear(_listener);
        else if (_device is not { isPlaying: true })
            _mixer.skip(_world.clock.realDeltaTime);
        // A game that starts loads all its sounds at once and has more urgent things to do than to decode them.
        if (_unprepared.TryPeek(out var next) && next.due <= now)
            _unprepared.Dequeue().clip.decode();
        _voices.RemoveAll(static x => x.isOver);
    }

    private void letHear(ISoundListener listener)
    {
        Span<float> samples = stackalloc float[(int)MathF.Round(_world.clock.realDeltaTime * Mixer.sampleRate) * Mixer.channels];
        _mixer.mix(samples);
        listener.onHeard(samples);
    }
}
