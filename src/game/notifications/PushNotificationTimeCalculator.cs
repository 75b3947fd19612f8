using Velmora.Game.Core.Time;

namespace Velmora.Game.Notifications;

/// <inheritdoc cref="IPushNotificationTimeCalculator"/>
/// <param name="getNow">The local time.</param>
/// <param name="workingHours">The first and the last hour in which the player may be disturbed.</param>
public sealed class PushNotificationTimeCalculator(Func<DateTime> getNow, (TimeSpan start, TimeSpan end) workingHours)
    : IPushNotificationTimeCalculator
{
    public DateTime getShiftedScheduledDateTimeTakingInAccountWorkingHours(TimeSpan delay) =>
        getNow() + getShiftedScheduledTimeSpanTakingInAccountWorkingHours(delay);

    public TimeSpan getShiftedScheduledTimeSpanTakingInAccountWorkingHours(TimeSpan delay)
    {
        var (hour, first) = ((getNow() + delay).Hour, workingHours.start.Hours);
        return delay + TimeSpan.FromHours(hour < first ? first - hour : hour <= workingHours.end.Hours ? 0 : first - hour + 24);
    }

    public TimeSpan getTimeSpanToNextDayOf(DayOfWeek day, TimeSpan triggerTime) =>
        TimeUtils.getNextWeekday(getNow(), day, includetoday: true).Date + triggerTime - getNow();
}
