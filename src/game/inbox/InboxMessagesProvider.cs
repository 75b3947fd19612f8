/*
 * Holds the messages in memory, keyed by id, and tells listeners when they change. Additions go
 * through addMessage, so a message with a known id replaces the old one and keeps its place in the
 * order. Some lookups see more than others: getMessages hides what is of the plain base type, but
 * getMessage, messageExists and allMessages do not.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox;

/// <inheritdoc/>
public class InboxMessagesProvider : IInboxMessagesProvider
{
    private readonly OrderedDictionary<string, InboxMessage> _messages = [];

    /// <summary>With those that wait for a newer version, which knows what they carry.</summary>
    public IEnumerable<InboxMessage> allMessages => _messages.Values;

    public Action onMessagesChanged { get; set; } = static () => { };

    /// <summary>
    /// Nulls are dropped. Listeners are called for each message and once more at the end: 3
    /// messages make 4 calls, an empty list makes 1.
    /// </summary>
    public void setMessages(IEnumerable<InboxMessage?> messages)
    {
        foreach (var message in messages.OfType<InboxMessage>())
            addMessage(message);
        onMessagesChanged();
    }

    public void addMessage(InboxMessage message)
    {
        _messages[message.id] = message;
        onMessagesChanged();
    }

    public IEnumerable<InboxMessage> getMessages() => allMessages.Where(static message => message.GetType() != typeof(InboxMessage));

    public InboxMessage? getMessage(string messageId) => _messages.GetValueOrDefault(messageId);

    public void changeMessageStatus(string messageId, InboxMessageStatuses status)
    {
        if (getMessage(messageId) is not { } message)
            return;
        message.status = status;
        onMessagesChanged();
    }

    public void removeMessage(string messageId)
    {
        if (_messages.Remove(messageId))
            onMessagesChanged();
    }

    public bool messageExists(string messageId) => _messages.ContainsKey(messageId);
}
