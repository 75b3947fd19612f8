namespace Velmora.Game.Notifications;

/// <summary>Finds the moments of notifications, and keeps them out of the night.</summary>
public interface IPushNotificationTimeCalculator
{
    DateTime getShiftedScheduledDateTimeTakingInAccountWorkingHours(TimeSpan delay);

    TimeSpan getShiftedScheduledTimeSpanTakingInAccountWorkingHours(TimeSpan delay);

    /// <summary>Negative when that day is today and the time has passed.</summary>
    TimeSpan getTimeSpanToNextDayOf(DayOfWeek day, TimeSpan triggerTime);
}
