using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Screens;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>A message of the game's team can be answered, and takes its answers along when it is deleted.</summary>
public sealed class DevelopersInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createDeveloperMessageItem);
        item.onSendClick = () => list.manager.replyDeveloperMessage(message.id);
        item.onItemDeleteConfirm = () =>
        {
            foreach (var reply in list.items.OfType<DeveloperMessageContext>().Where(other => other.replyTo == message.id))
                delete(reply);
            delete(item);
        };
    }
}
