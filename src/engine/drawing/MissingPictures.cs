using System.Diagnostics;

namespace Velmora.Engine;

/// <summary>
/// Counts what a drawing of the screen had to leave out, since its picture is still being read. Such a drawing had better not be shown.
/// </summary>
internal sealed class MissingPictures
{
    // Nobody should look longer at a picture that stands still.
    private const double longestPause = 1000;

    // Where pictures take that long again and again, playing on is more than a whole picture: so much of the time may be lost to them.
    private const double shareOfPauses = 0.1;

    // Less than this, of a picture or in pixels, is nothing that anybody would miss.
    private const float faintest = 0.05f, narrowest = 2;

    private double _paused;
    private long _last;
    private bool _hasGivenUp;

    /// <summary>How many things lack their pictures.</summary>
    internal int count { get; private set; }

    /// <summary>Whether the drawing should wait until all have come.</summary>
    internal bool areAwaited { get; private set; }

    /// <summary>Something was left out.</summary>
    /// <param name="place">Where it would be seen, in pixels.</param>
    /// <param name="alpha">How clearly.</param>
    internal void note(Rect place, float alpha)
    {
        if (alpha >= faintest && place.width >= narrowest && place.height >= narrowest)
            count++;
    }

    /// <summary>Nobody misses what was left out so far: something hides it.</summary>
    internal void forget() => count = 0;

    /// <summary>The drawing is complete but for these.</summary>
    internal void endDrawing()
    {
        var passed = _last == 0 ? 0 : Stopwatch.GetElapsedTime(_last).TotalMilliseconds;
        _last = Stopwatch.GetTimestamp();
        _paused = areAwaited ? Math.Min(_paused + passed, longestPause) : Math.Max(_paused - passed * shareOfPauses, 0);
        _hasGivenUp = count > 0 && (_hasGivenUp || _paused >= longestPause);
        areAwaited = count > 0 && !_hasGivenUp;
    }
}
