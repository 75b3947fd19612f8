namespace Velmora.Engine;

/// <summary>Adds up everything that sounds. Called by the game and by the sound card's own thread.</summary>
public sealed class Mixer
{
    /// <summary>Samples a second for each ear; files must have it too.</summary>
    public const int sampleRate = 44100;
    /// <summary>Left and right.</summary>
    public const int channels = 2;

    private const float musicUnderJingle = 1 / 3f;

    private readonly List<Voice> _voices = [];
    private float[] _scratch = [];
    private float _musicGain = 1;

    /// <summary>Holds everything where it is.</summary>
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
        if (isPaused)
            return;
        lock (_voices)
        {
            if (_scratch.Length < output.Length)
                _scratch = new float[output.Length];
            stepMusic(output.Length / channels);
            foreach (var voice in _voices)
                voice.mix(output, _scratch, _musicGain);
            _voices.RemoveAll(static x => x.isOver);
        }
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

    /// <summary>Music sinks in a fifth of a second and returns in three.</summary>
    private void stepMusic(int frames)
    {
        var seconds = frames / (float)sampleRate;
        _musicGain = _voices.Exists(static x => x.clip.isJingle && x.isHeard)
            ? Math.Max(_musicGain - seconds * 5, musicUnderJingle)
            : Math.Min(_musicGain + seconds * 5 / 3, 1);
    }
}
