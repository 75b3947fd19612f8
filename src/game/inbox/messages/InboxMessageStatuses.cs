namespace Velmora.Game.Inbox.Messages;

/// <summary>How far the player has come with a message.</summary>
public enum InboxMessageStatuses
{
    NEW = 1,

    /// <summary>Read, or its gift taken.</summary>
    READ = 2,

    /// <summary>Kept in the store, but never shown.</summary>
    DELETED = 3,

    /// <summary>Seen in the list.</summary>
    OPENED = 4,
}
