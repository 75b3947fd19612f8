namespace Velmora.Game.Notifications;

/// <summary>Picks who is asked on this platform.</summary>
public static class PushNotificationStatusProviderCreator
{
    public static IPushNotificationStatusProvider create() => new AndroidPushNotificationStatusProvider();
}
