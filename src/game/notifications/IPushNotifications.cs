namespace Velmora.Game.Notifications;

/// <summary>Hands notifications to the device.</summary>
public interface IPushNotifications
{
    void cancelNotifications();

    void register();

    /// <param name="scheduledTime">When it is due, from now.</param>
    /// <param name="message">Its text.</param>
    void scheduleNotification(TimeSpan scheduledTime, string message);
}
