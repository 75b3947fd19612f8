/*
 * Holds an announcement's text and sender; isWaitingToPay is false for its type, since there is
 * nothing to take.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>An announcement to all players.</summary>
public sealed class GlobalInboxMessage : InboxMessage
{
    public Content content = new();

    public GlobalInboxMessage() => type = InboxMessageTypes.GLOBAL_MESSAGE;

    public GlobalInboxMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? text;
        public string? from;
        public int avatarId;
    }
}
