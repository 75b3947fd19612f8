namespace Velmora.Engine;

/// <summary>Adds up everything that sounds. Called by the game and by the sound card's own thread.</summary>
public sealed class Mixer
{
    /// <summary>Samples a second for each ear; files must have it too.</summary>
    public const int sampleRate = 44100;
    /// <summary>Left and right.</summary>
    public const int channels = 2;

    /// <summary>How much louder the whole is heard than its files are, which leave room for a dozen of them at once.</summary>
    public const float loudness = 2.2f;

    /// <summary>One decibel below the highest swing that a sound card can make.</summary>
    public const float ceiling = 0.89f;

    private const float musicUnderJingle = 1 / 3f;

    /// <summary>Seconds in which everything fades out before a pause, and in again after it.</summary>
    private const float fade = 0.25f;

    private readonly Limiter _limiter = new(ceiling);
    private readonly List<Voice> _voices = [];
    private float _musicGain = 1;
    private float _presence = 1;

    /// <summary>Lets everything fade out and holds it there.</summary>
    public bool isPaused { get; set; }

    /// <summary>Lets a voice join in.</summary>
    public void add(Voice voice)
    {
        lock (_voices)
            _voices.Add(voice);
    }

    /// <summary>The next samples of all voices together.</summary>
    public void mix(Span<float> output)
    {
        output.Clear();
        if (isPaused && _presence == 0)
            return;
        lock (_voices)
        {
            stepMusic(output.Length / channels);
            foreach (var voice in _voices)
                voice.mix(output, _musicGain);
            _voices.RemoveAll(static x => x.isOver);
        }
        raise(output);
        _limiter.limit(output);
    }

    /// <summary>Lets time pass where nothing is heard.</summary>
    public void skip(float seconds)
    {
        if (isPaused)
            return;
        lock (_voices)
        {
            foreach (var voice in _voices)
                voice.skip((long)MathF.Round(seconds * sampleRate));
            _voices.RemoveAll(static x => x.isOver);
        }
    }

    private void raise(Span<float> output)
    {
        var (step, end) = isPaused ? (-1 / (fade * sampleRate), 0) : (1 / (fade * sampleRate), 1);
        for (var i = 0; i < output.Length; i += channels)
        {
            if (_presence != end)
                _presence = Math.Clamp(_presence + step, 0, 1);
            output[i] *= loudness * _presence;
            output[i + 1] *= loudness * _presence;
        }
    }

    /// <summary>Music sinks in a fifth of a second and returns in three.</summary>
    private void stepMusic(int frames)
    {
        var seconds = frames / (float)sampleRate;
        _musicGain = _voices.Exists(static x => x.clip.isJingle && x.isHeard)
            ? Math.Max(_musicGain - seconds * 5, musicUnderJingle)
            : Math.Min(_musicGain + seconds * 5 / 3, 1);
    }
}
