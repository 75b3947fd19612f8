using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>A grant is paid as soon as it is there, and never shown.</summary>
public sealed class ApplyInventoryInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init() =>
        list.manager.take(message, InboxMessageStatuses.DELETED, () => services.applicator.applyInventory((InventoryMessage)message));
}
