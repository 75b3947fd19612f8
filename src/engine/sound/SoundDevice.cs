using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>
/// Keeps a mixer on the machine's sound device. Where there is none, or where it has
/// fallen silent, it tries again and again, beside the frames.
/// </summary>
public sealed class SoundDevice : IDisposable
{
    private const double lookEvery = 1;
    private const double longestPause = 10;

    private readonly Mixer _mixer;
    private readonly MainLoop _loop;
    private AudioOutput? _output;
    private bool _isOpening;
    private bool _isDisposed;
    private double _pause = lookEvery;
    private long _lookedAt = Stopwatch.GetTimestamp();
    private bool _hasComplained;

    /// <summary>Tries to open the device at once.</summary>
    public SoundDevice(Mixer mixer, MainLoop loop)
    {
        (_mixer, _loop) = (mixer, loop);
        take(AudioOutput.open(mixer, out var fault), fault);
    }

    /// <summary>Whether it asks the mixer for samples.</summary>
    public bool isPlaying => _output != null;

    /// <summary>Looks after the device; called in each frame.</summary>
    public void tend()
    {
        if (_isOpening || Stopwatch.GetElapsedTime(_lookedAt).TotalSeconds < _pause)
            return;
        _lookedAt = Stopwatch.GetTimestamp();
        if (_output is { isDead: false })
            return;
        _isOpening = true;
        reopen().forget();
    }

    /// <inheritdoc/>
    public void Dispose()
    {
        _isDisposed = true;
        _output?.Dispose();
        _output = null;
    }

    /// <summary>A sound server that hangs may take its time, and the game goes on meanwhile.</summary>
    private async Task reopen()
    {
        var former = _output;
        _output = null;
        var (output, fault) = await _loop.onWorker(() =>
        {
            former?.Dispose();
            return (AudioOutput.open(_mixer, out var reason), reason);
        });
        _isOpening = false;
        if (_isDisposed)
            output?.Dispose();
        else
            take(output, fault);
    }

    private void take(AudioOutput? output, string fault)
    {
        _output = output;
        _pause = output != null ? lookEvery : Math.Min(_pause * 2, longestPause);
        if (output != null || _hasComplained)
            return;
        _hasComplained = true;
        Log.warning("There is no sound: " + fault);
    }
}
