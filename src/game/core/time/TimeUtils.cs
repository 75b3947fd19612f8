namespace Velmora.Game.Core.Time;

/// <summary>The clock of the game's services, in whole Unix seconds, and calendar helpers.</summary>
public static partial class TimeUtils
{
    public const string INSTALL_TIME_KEY = "InstallTime";
    public const int SECONDS_IN_A_DAY = 86400;

    private const int SECONDS_BEHIND_IN_PACIFIC_TIME = 8 * 3600;

    public static int getUnixTimestamp() => toUnix(World.current.clock.utcNow);

    /// <summary>Stores the time of the first start; later starts keep it.</summary>
    public static void rememberInstallTime()
    {
        var settings = World.current.settings;
        if (!settings.has(INSTALL_TIME_KEY))
            settings.setInt(INSTALL_TIME_KEY, getUnixTimestamp());
    }

    public static int getTimePassedSinceInstall() =>
        Math.Max(0, getUnixTimestamp() - World.current.settings.getInt(INSTALL_TIME_KEY, getUnixTimestamp()));

    /// <summary>How far the device's clock is from UTC, without daylight saving.</summary>
    public static TimeSpan getTimeZoneOffset() => TimeZoneInfo.Local.BaseUtcOffset;

    /// <summary>The seconds since 1970 on a clock that is always eight hours behind UTC.</summary>
    public static int getPacificTimeBasedOnLocalTime() => getUnixTimestamp() - SECONDS_BEHIND_IN_PACIFIC_TIME;

    /// <summary>The coming midnight on the Pacific coast, up to an hour off on days when the clocks change.</summary>
    public static int getPSTToMidnightServerTime(int timestamp)
    {
        // Only Windows knows the zone by this name without the tables of cultures, which the game doesn't bring.
        var zone = TimeZoneInfo.FindSystemTimeZoneById(OperatingSystem.IsWindows() ? "Pacific Standard Time" : "America/Los_Angeles");
        var there = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(timestamp), zone);
        return toUnix(TimeZoneInfo.ConvertTimeToUtc(there.Date, zone)) + SECONDS_IN_A_DAY;
    }

    /// <summary>The next date that falls on a day of the week, or the start's own date where today counts.</summary>
    public static DateTime getNextWeekday(DateTime start, DayOfWeek day, bool includetoday)
    {
        var days = ((int)day - (int)start.DayOfWeek + 7) % 7;
        return start.Date.AddDays(days == 0 && !includetoday ? 7 : days);
    }

    private static int toUnix(DateTime utc) => (int)((utc.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond);
}
