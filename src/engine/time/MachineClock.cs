using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Counts the seconds since the machine was started, with those in which it slept. Nobody can set it.</summary>
public static unsafe partial class MachineClock
{
    private const int sinceBootOnLinux = 7, sinceBootOnMac = 4;

    /// <summary>Since a moment that stays the same while the machine runs.</summary>
    public static double seconds
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return GetTickCount64() / 1e3;
            var parts = stackalloc long[2];
            return clock_gettime(OperatingSystem.IsMacOS() ? sinceBootOnMac : sinceBootOnLinux, parts) != 0
                ? System.Environment.TickCount64 / 1e3
                : parts[0] + parts[1] / 1e9;
        }
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, long* time);

    [LibraryImport("kernel32")]
    private static partial ulong GetTickCount64();
}
