namespace Velmora.Game.Notifications;

/// <summary>Asks the device each time.</summary>
public sealed class AndroidPushNotificationStatusProvider : IPushNotificationStatusProvider
{
    public bool enabled => LocalNotifications.current.areEnabled;
}
