using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>
/// Counts the work that goes into one picture, in the frame and between it and the last one, so that what can wait does so.
/// </summary>
internal sealed class Workload
{
    private const double fullMilliseconds = 10;

    private readonly bool _counts;
    private double _milliseconds;
    private long _began;
    private bool _isRelieved;
    private bool _wasRelieved;
    private bool _hasSeveralFrames;
    private int _pictures;
    private bool _isAwaited;
    private bool _isNextAwaited;

    /// <param name="counts">Not where frames must not depend on the machine.</param>
    internal Workload(bool counts) => _counts = counts;

    /// <summary>Whether there has been so much that answers should wait for the next picture, which begins with them.</summary>
    internal bool isEnough => _counts && _milliseconds + sinceBegin >= fullMilliseconds;

    /// <summary>
    /// Whether there has been so much that building and bringing should wait for the next picture. That is never so twice in a
    /// row, or they would never end on a slow machine.
    /// </summary>
    internal bool isFull() => _isRelieved = _isRelieved || (!_wasRelieved && isEnough);

    /// <summary>
    /// Whether somebody has waited for this picture, or waits for the next. It then makes up for no more frames, since they would
    /// come in between.
    /// </summary>
    internal bool endsWithFrame => _isAwaited || _isNextAwaited;

    private double sinceBegin => _began == 0 ? 0 : Stopwatch.GetElapsedTime(_began).TotalMilliseconds;

    /// <summary>Asks for the next picture. The answer tells whether it has begun.</summary>
    internal Func<bool> awaitNext()
    {
        _isNextAwaited = true;
        var last = _pictures;
        return () => _pictures > last;
    }

    internal void begin() => _began = Stopwatch.GetTimestamp();

    internal void pause()
    {
        _milliseconds += sinceBegin;
        _began = 0;
    }

    /// <summary>A frame is done, and with it the picture, unless that has several.</summary>
    internal void endFrame()
    {
        pause();
        if (!_hasSeveralFrames)
            endPicture(isShown: true);
    }

    /// <summary>The frames from now on make one picture, as in a late game.</summary>
    internal void beginPicture() => _hasSeveralFrames = true;

    /// <param name="isShown">Whether the player sees it; else the same picture begins once more.</param>
    internal void endPicture(bool isShown)
    {
        pause();
        if (isShown)
        {
            _pictures++;
            (_isAwaited, _isNextAwaited) = (_isNextAwaited, false);
        }
        _hasSeveralFrames = false;
        (_milliseconds, _wasRelieved, _isRelieved) = (0, _isRelieved, false);
    }
}
