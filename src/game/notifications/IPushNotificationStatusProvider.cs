namespace Velmora.Game.Notifications;

/// <summary>Knows whether the player allows notifications.</summary>
public interface IPushNotificationStatusProvider
{
    bool enabled { get; }
}
