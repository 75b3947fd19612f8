namespace Velmora.Game.Notifications;

/// <summary>
/// What a desktop has in place of a phone's notifications: one that comes due
/// while the window is minimised makes it ask for attention.
/// </summary>
public sealed class LocalNotifications
{
    private static readonly Shared<LocalNotifications> _current = new(static () => new LocalNotifications());

    private readonly List<PlannedNotification> _planned = [];

    public static LocalNotifications current => _current.value;

    /// <summary>Whether the player allows them. A window may always ask.</summary>
    public bool areEnabled => true;

    public IReadOnlyList<PlannedNotification> planned => _planned;

    public void send(PlannedNotification notification)
    {
        _planned.Add(notification);
        Attention.askAt(notification.dueUtc);
    }

    public void cancelAll()
    {
        _planned.Clear();
        Attention.cancel();
    }
}
