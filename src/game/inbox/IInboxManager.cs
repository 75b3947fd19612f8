using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox;

/// <summary>Keeps the inbox in step with the server, and feeds its screens.</summary>
public interface IInboxManager
{
    /// <summary>The new messages of a type have been seen in the list.</summary>
    void markMessagesAsRead(InboxMessageTypes messageType);

    /// <summary>What has been seen counts as read; the list shows it when the window has closed.</summary>
    void setMessageAsRead();

    void changeMessageStatus(string messageId, InboxMessageStatuses status);

    /// <summary>Lets the player write an answer to a message of the game's team.</summary>
    void replyDeveloperMessage(string replyTo);

    /// <summary>Pays what a message carries, unless it has been paid before, and gives it its last status. Says whether it paid.</summary>
    bool take(InboxMessage message, InboxMessageStatuses status, Action pay);
}
