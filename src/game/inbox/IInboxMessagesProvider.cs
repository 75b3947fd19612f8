using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox;

/// <summary>Every message that the player has received, deleted ones too, in the order in which they came.</summary>
public interface IInboxMessagesProvider
{
    /// <summary>Listeners add their callback to what is there.</summary>
    Action onMessagesChanged { get; set; }

    /// <summary>Adds these to the messages that are there.</summary>
    void setMessages(IEnumerable<InboxMessage?> messages);

    /// <summary>Takes the place of a message with the same id.</summary>
    void addMessage(InboxMessage message);

    IEnumerable<InboxMessage> getMessages();

    InboxMessage? getMessage(string messageId);

    void changeMessageStatus(string messageId, InboxMessageStatuses status);

    void removeMessage(string messageId);

    bool messageExists(string messageId);
}
