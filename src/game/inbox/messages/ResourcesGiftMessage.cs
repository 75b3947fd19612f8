/*
 * Holds a gift of crystals with a note. Unlike the other payable types, it stops waiting to pay
 * once it is READ, so its words can outlive the gift.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>Crystals from a member of the club.</summary>
public sealed class ResourcesGiftMessage : InboxMessage
{
    public Content content = new();

    public ResourcesGiftMessage() => type = InboxMessageTypes.RESOURCES_GIFT;

    public ResourcesGiftMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? from;
        public string? name;
        public string? message;
        public int qty;
    }
}
