namespace Velmora.Game.Core.Time;

/// <summary>The clock of the game's services, in whole Unix seconds, and calendar helpers.</summary>
public static partial class TimeUtils
{
    public const string INSTALL_TIME_KEY = "InstallTime";
    public const int SECONDS_IN_AN_HOUR = 3600;
    public const int SECONDS_IN_A_DAY = 24 * SECONDS_IN_AN_HOUR;
    public const int SECONDS_BEHIND_IN_PACIFIC_TIME = 8 * SECONDS_IN_AN_HOUR;

    public static int getUnixTimestamp() => toUnix(World.current.clock.utcNow);

    /// <summary>The whole seconds from 1970 to a moment in UTC, whether or not it says that it is one.</summary>
    public static int toUnix(DateTime utc) => (int)((utc.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond);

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
        var coast = getPacificCoast();
        var there = TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(timestamp), coast);
        return toUnix(TimeZoneInfo.ConvertTimeToUtc(there.Date, coast)) + SECONDS_IN_A_DAY;
    }

    /// <summary>The next date that falls on a day of the week, or the start's own date where today counts.</summary>
    public static DateTime getNextWeekday(DateTime start, DayOfWeek day, bool includetoday)
    {
        var days = ((int)day - (int)start.DayOfWeek + 7) % 7;
        return start.Date.AddDays(days == 0 && !includetoday ? 7 : days);
    }

    /// <summary>With the rules there since 2007. The system's own tables of zones are missing in many a container.</summary>
    private static TimeZoneInfo getPacificCoast()
    {
        static TimeZoneInfo.TransitionTime sunday(int month, int week) =>
            TimeZoneInfo.TransitionTime.CreateFloatingDateRule(DateTime.MinValue.AddHours(2), month, week, DayOfWeek.Sunday);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), sunday(month: 3, week: 2), sunday(month: 11, week: 1));
        return TimeZoneInfo.CreateCustomTimeZone("Pacific", TimeSpan.FromHours(-8), null, null, null, [summer]);
    }
}
