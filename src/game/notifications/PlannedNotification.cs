namespace Velmora.Game.Notifications;

/// <summary>A notification that waits for its moment.</summary>
public sealed record PlannedNotification(DateTime dueUtc, string title, string text, string icon, string smallIcon, Color smallIconColor);
