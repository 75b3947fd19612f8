using System.Runtime.InteropServices;

namespace Velmora.Bench;

/// <summary>How long this thread has really worked, which other programs on the machine don't add to.</summary>
internal static partial class ThreadTime
{
    private const int linuxClock = 3, macClock = 16;

    /// <summary>Not a number where the system counts it too coarsely for single frames.</summary>
    internal static double milliseconds =>
        !OperatingSystem.IsWindows() && getTime(OperatingSystem.IsMacOS() ? macClock : linuxClock, out var time) == 0
            ? time.seconds * 1e3 + time.nanoseconds / 1e6
            : double.NaN;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int getTime(int clock, out Time time);

    private readonly record struct Time(long seconds, long nanoseconds);
}
