using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>
/// Keeps a mixer on the machine's sound device. Where there is none, or where it has
/// fallen silent, it tries again and again. All that happens beside the frames: a sound server may take its time.
/// </summary>
public sealed class SoundDevice : IDisposable
{
    private const double lookEvery = 1;
    private const double longestPause = 10;

    private readonly Mixer _mixer;
    private readonly MainLoop _loop;
    private AudioOutput? _output;
    private bool _isOpening;
    private volatile bool _isDisposed;
    private double _pause = lookEvery;
    private long _lookedAt = Stopwatch.GetTimestamp();
    private bool _hasComplained;

    /// <summary>Begins to open the device.</summary>
    public SoundDevice(Mixer mixer, MainLoop loop)
    {
        (_mixer, _loop) = (mixer, loop);
        open().forget();
    }

    /// <summary>Whether it asks the mixer for samples.</summary>
    public bool isPlaying => _output != null;

    /// <summary>Looks after the device; called in each frame.</summary>
    public void tend()
    {
        if (_isOpening || Stopwatch.GetElapsedTime(_lookedAt).TotalSeconds < _pause)
            return;
        _lookedAt = Stopwatch.GetTimestamp();
        if (_output is not { isDead: false })
            open().forget();
    }

    /// <inheritdoc/>
    public void Dispose()
    {
        _isDisposed = true;
        _output?.Dispose();
        _output = null;
    }

    private async Task open()
    {
        _isOpening = true;
        var former = _output;
        _output = null;
        var (output, fault) = await _loop.onWorker(() =>
        {
            former?.Dispose();
            var opened = AudioOutput.open(_mixer, out var reason);
            // After the end of the game nobody takes it any more.
            if (_isDisposed)
                opened?.Dispose();
            return (opened, reason);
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
