namespace Velmora.Engine;

/// <summary>One sound being played. The game sets what it wants, the mixer follows without a click.</summary>
public sealed class Voice(SoundClip clip, bool loops, Task<Samples?>? samples)
{
    /// <summary>Ten milliseconds from full to silent.</summary>
    private const float slope = 100f / Mixer.sampleRate;

    private float _gain = -1;
    private long _position;
    private Samples? _samples;

    /// <summary>What is played.</summary>
    public SoundClip clip { get; } = clip;

    /// <summary>Whether it begins again at its end; then it counts as music.</summary>
    public bool loops { get; } = loops;

    /// <summary>How loud, 0 to 1.</summary>
    public float volume { get; set; } = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float side { get; init; }

    /// <summary>When it began, on the game's clock.</summary>
    public double startedAt { get; init; }

    /// <summary>Whether it runs on unheard.</summary>
    public bool isMuted { get; set; }

    /// <summary>Whether it is held where it is.</summary>
    public bool isPaused { get; set; }

    /// <summary>Fades out at once and ends; may be taken back while it fades.</summary>
    public bool isStopped { get; set; }

    /// <summary>Whether it has ended.</summary>
    public bool isOver { get; private set; }

    /// <summary>Which sample comes next, counted for each ear.</summary>
    public long position => Volatile.Read(ref _position);

    /// <summary>Whether it plays and goes on playing.</summary>
    public bool isHeard => !isOver && !isStopped && !isPaused;

    /// <summary>Adds the next samples to what the others play.</summary>
    public void mix(Span<float> output, float musicGain)
    {
        var target = isStopped || isPaused || isMuted ? 0 : volume * (loops ? musicGain : 1);
        if (_gain < 0)
            _gain = target;
        if (_gain == 0 && isStopped)
            end();
        if (isOver || _gain == 0 && isPaused || samples is not { IsCompletedSuccessfully: true })
            return;
        _samples ??= samples.Result?.forVoice();
        if (_samples is not { length: > 0 })
        {
            end();
            return;
        }
        var left = Math.Min(1, 1 - side) / OggFile.fullSwing;
        var right = Math.Min(1, 1 + side) / OggFile.fullSwing;
        var next = (int)_position * Mixer.channels;
        while (output.Length > 0)
        {
            if (next >= _samples.length)
            {
                if (!loops)
                {
                    end();
                    break;
                }
                next = 0;
            }
            var part = _samples.read(next);
            if (part.IsEmpty)
                break;
            part = part[..Math.Min(part.Length, output.Length)];
            for (var i = 0; i < part.Length; i += Mixer.channels)
            {
                _gain = _gain < target ? Math.Min(_gain + slope, target) : Math.Max(_gain - slope, target);
                output[i] += part[i] * _gain * left;
                output[i + 1] += part[i + 1] * _gain * right;
            }
            next += part.Length;
            output = output[part.Length..];
        }
        _position = next / Mixer.channels;
    }

    /// <summary>Lets time pass where nothing is heard.</summary>
    public void skip(long frames)
    {
        if (isStopped)
            end();
        if (isOver || isPaused)
            return;
        _position += frames;
        if (_position < clip.frames)
            return;
        if (loops)
            _position %= clip.frames;
        else
            end();
    }

    /// <summary>Ends it at once.</summary>
    public void end() => isOver = true;
}
