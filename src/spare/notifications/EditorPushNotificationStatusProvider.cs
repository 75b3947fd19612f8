using Velmora.Game.Notifications;

namespace Velmora.Spare.Notifications;

/// <summary>Says what a developer has set.</summary>
public sealed class EditorPushNotificationStatusProvider : IPushNotificationStatusProvider
{
    public bool enabled { get; set; }
}
