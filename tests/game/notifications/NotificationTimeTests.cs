using Velmora.Game.Notifications;
using Xunit;

namespace Velmora.Tests.Game.Notifications;

public sealed class NotificationTimeTests
{
    private static readonly DateTime _saturday = new(2000, 1, 1);

    [Theory]
    [InlineData("08:30", "02:00", "10:30")]
    [InlineData("02:30", "02:00", "09:30")]
    [InlineData("19:45", "02:00", "21:45")]
    [InlineData("21:30", "02:00", "1.09:30")]
    [InlineData("23:10", "00:00", "1.09:10")]
    public void nothingComesDueInTheNight(string now, string delay, string due) =>
        Assert.Equal(_saturday + TimeSpan.Parse(due),
            at(now).getShiftedScheduledDateTimeTakingInAccountWorkingHours(TimeSpan.Parse(delay)));

    [Theory]
    [InlineData("08:30", DayOfWeek.Wednesday, "4.11:30")]
    [InlineData("08:30", DayOfWeek.Saturday, "11:30")]
    [InlineData("20:30", DayOfWeek.Saturday, "-00:30")]
    public void todayCountsAsTheNextOfItsWeekday(string now, DayOfWeek day, string delay) =>
        Assert.Equal(TimeSpan.Parse(delay), at(now).getTimeSpanToNextDayOf(day, TimeSpan.FromHours(20)));

    private static PushNotificationTimeCalculator at(string time) =>
        new(() => _saturday + TimeSpan.Parse(time), (TimeSpan.FromHours(9), TimeSpan.FromHours(21)));
}
