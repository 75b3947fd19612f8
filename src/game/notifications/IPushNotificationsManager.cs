namespace Velmora.Game.Notifications;

/// <summary>Plans the messages that the device shows while the game is closed.</summary>
public interface IPushNotificationsManager
{
    /// <summary>Lets the server send messages to this device.</summary>
    Task register();

    /// <param name="livesScheduledTime">When the lives will be full, from now.</param>
    void scheduleNotifications(TimeSpan livesScheduledTime);

    void cancelNotifications();
}
