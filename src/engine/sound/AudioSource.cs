namespace Velmora.Engine;

/// <summary>Plays sounds: one of its own, which may loop, and any number once over it. It falls silent when it is switched off.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _voices = [];
    private Voice? _own;
    private float _volume = 1;
    private bool _isMuted;

    /// <summary>The sound that <see cref="play"/> plays.</summary>
    [Field] public SoundClip? clip { get; set; }

    /// <summary>Whether it begins again when it ends.</summary>
    [Field] public bool loop { get; set; }

    /// <summary>How loud it is, 0 to 1; may be changed at any time.</summary>
    [Field]
    public float volume
    {
        get => _volume;
        set
        {
            _volume = Math.Clamp(value, 0, 1);
            foreach (var voice in _voices)
                voice.volume = _volume;
        }
    }

    /// <summary>Whether it runs on unheard.</summary>
    [Field]
    public bool mute
    {
        get => _isMuted;
        set
        {
            _isMuted = value;
            foreach (var voice in _voices)
                voice.isMuted = value;
        }
    }

    /// <summary>Whether anything plays that was started here; false while paused.</summary>
    public bool isPlaying => _voices.Exists(static x => x.isHeard);

    /// <summary>How far the source's own sound has come, in seconds.</summary>
    public float position => _own is { isOver: false } voice ? voice.position / (float)Mixer.sampleRate : 0;

    /// <summary>Plays the source's own sound from its beginning.</summary>
    public void play()
    {
        stop();
        _own = start(clip, loop);
    }

    /// <summary>Plays a sound once, over whatever plays already.</summary>
    public void playOneShot(SoundClip? clip) => start(clip, false);

    /// <summary>Holds everything where it is.</summary>
    public void pause() => setPaused(true);

    /// <summary>Goes on after a pause.</summary>
    public void resume() => setPaused(false);

    /// <summary>Ends everything, so quickly that it seems at once, but without a click.</summary>
    public void stop()
    {
        foreach (var voice in _voices)
            voice.isStopped = true;
        _voices.Clear();
        _own = null;
    }

    /// <summary>Lets the volume rise or fall.</summary>
    public Tween tweenVolume(float to, float seconds) =>
        Tween.to(this, static x => x.volume, static (x, value) => x.volume = value, to, seconds);

    /// <inheritdoc/>
    protected internal override void onDisabled() => stop();

    private Voice? start(SoundClip? clip, bool loops)
    {
        _voices.RemoveAll(static x => x.isOver);
        if (clip == null || !isActiveAndEnabled)
            return null;
        var voice = Sounds.current.start(clip, loops, _volume);
        voice.isMuted = _isMuted;
        if (!_voices.Contains(voice))
            _voices.Add(voice);
        return voice;
    }

    private void setPaused(bool paused)
    {
        foreach (var voice in _voices)
            voice.isPaused = paused;
    }
}
