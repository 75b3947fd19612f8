namespace Velmora.Game.Notifications;

/// <summary>Stands where the game can't speak up while it is closed.</summary>
public sealed class UnavailablePushNotifications : IPushNotificationsManager
{
    public Task register() => Task.CompletedTask;

    public void scheduleNotifications(TimeSpan livesScheduledTime)
    {
    }

    public void cancelNotifications()
    {
    }
}
