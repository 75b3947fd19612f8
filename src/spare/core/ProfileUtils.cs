using System.Diagnostics;

namespace Velmora.Spare.Core;

/// <summary>A stopwatch for the log. It takes one measurement at a time. Nothing measures with it today.</summary>
public static class ProfileUtils
{
    private static readonly Shared<(string segment, long start)> _running = new();

    public static void start(string segment)
    {
        _running.value = (segment, Stopwatch.GetTimestamp());
        Log.error("start " + segment);
    }

    public static void stop() =>
        Log.error($"{_running.value.segment} {Stopwatch.GetElapsedTime(_running.value.start).TotalSeconds}");
}
