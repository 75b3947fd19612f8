/*
 * Adds the announcement's row, whose confirmed delete goes through the base class and whose click
 * opens it alone.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>An announcement can be read alone, and deleted.</summary>
public sealed class GlobalInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createGlobalMessageItem);
        item.onItemDeleteConfirm = () => delete(item);
        // Announcements carry no gift, hence false and 0.
        item.onItemClick = () => showAlone(item, false, 0);
    }
}
