using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>Crystals are taken in the window for a single message; the words that came with them stay until they are deleted.</summary>
public sealed class ResourceGiftInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createResourceGiftMessageItem);
        list.context.switchToGiftsTab += markAsSeen;
        item.onItemDeleteConfirm = () => delete(item);
        item.onItemClick = () =>
        {
            showAlone(item, message.isUnread, item.amount);
            list.context.calculateMessages();
        };
    }
}
