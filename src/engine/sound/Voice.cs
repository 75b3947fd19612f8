namespace Velmora.Engine;

/// <summary>One sound being played. The game sets what it wants, the mixer follows without a click.</summary>
public sealed class Voice(SoundClip clip, bool loops, Task<SampleStream?>? samples)
{
    /// <summary>Ten milliseconds from full to silent.</summary>
    private const float slope = 100f / Mixer.sampleRate;

    private float _gain = -1;
    private long _position;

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

    /// <summary>What broke while it played.</summary>
    public Exception? failure { get; private set; }

    /// <summary>Whether it plays and goes on playing.</summary>
    public bool isHeard => !isOver && !isStopped && !isPaused;

    /// <summary>Adds the next samples to what the others play.</summary>
    public void mix(Span<float> output, Span<float> scratch, float musicGain)
    {
        var target = isStopped || isPaused || isMuted ? 0 : volume * (loops ? musicGain : 1);
        if (_gain < 0)
            _gain = target;
        if (_gain == 0 && isStopped)
            end();
        if (isOver || _gain == 0 && isPaused || samples is not { IsCompleted: true })
            return;
        var count = read(scratch[..output.Length]);
        var left = Math.Min(1, 1 - side);
        var right = Math.Min(1, 1 + side);
        for (var i = 0; i < count; i += Mixer.channels)
        {
            _gain = _gain < target ? Math.Min(_gain + slope, target) : Math.Max(_gain - slope, target);
            output[i] += scratch[i] * _gain * left;
            output[i + 1] += scratch[i + 1] * _gain * right;
        }
    }

    /// <summary>Lets time pass where nothing is heard.</summary>
    public void skip(long frames)
    {
        if (isStopped)
            end();
        else if (!isPaused)
            _position += frames;
        if (_position >= clip.frames && !loops)
            end();
    }

    /// <summary>Ends it at once and lets go of its file.</summary>
    public void end()
    {
        isOver = true;
        samples?.ContinueWith(static x => x.Result?.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously);
    }

    private int read(Span<float> buffer)
    {
        var filled = 0;
        try
        {
            var stream = samples!.Result;
            while (stream != null && filled < buffer.Length)
            {
                var count = stream.read(buffer[filled..]);
                filled += count;
                _position += count / Mixer.channels;
                if (count > 0)
                    continue;
                if (!loops || _position == 0)
                    break;
                stream.rewind();
                _position = 0;
            }
        }
        catch (Exception e)
        {
            failure = e;
        }
        if (filled < buffer.Length)
            end();
        return filled;
    }
}
