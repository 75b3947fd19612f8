using System.Diagnostics;

namespace Velmora.Tests;

/// <summary>Measures work on a machine that may stop for a moment at any time, since it has other things to do as well.</summary>
internal static class Quickest
{
    /// <summary>The milliseconds of the quickest try. There are no more once one was quick enough.</summary>
    internal static double of(double enough, Action work)
    {
        var quickest = double.MaxValue;
        for (var i = 0; i < 5 && quickest > enough; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            quickest = Math.Min(quickest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return quickest;
    }
}
