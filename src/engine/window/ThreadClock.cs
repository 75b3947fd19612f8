using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A clock that runs only while the calling thread is on a processor, so that a busy machine changes it little.</summary>
internal static unsafe partial class ThreadClock
{
    private const int ofThreadOnLinux = 3, ofThreadOnMac = 16;
    private const nint thisThreadOnWindows = -2;

    internal static double milliseconds
    {
        get
        {
            var parts = stackalloc long[4];
            if (OperatingSystem.IsWindows())
                return GetThreadTimes(thisThreadOnWindows, parts, parts + 1, parts + 2, parts + 3) == 0 ? 0 : (parts[2] + parts[3]) / 1e4;
            return clock_gettime(OperatingSystem.IsMacOS() ? ofThreadOnMac : ofThreadOnLinux, parts) != 0
                ? 0
                : parts[0] * 1e3 + parts[1] / 1e6;
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, long* time);

    [LibraryImport("kernel32")]
    private static partial int GetThreadTimes(nint thread, long* created, long* ended, long* system, long* user);
}
