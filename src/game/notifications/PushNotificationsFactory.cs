namespace Velmora.Game.Notifications;

/// <summary>Picks who posts notifications on this platform.</summary>
public static class PushNotificationsFactory
{
    public static IPushNotifications create() => new AndroidNotifications();
}
