/*
 * Adds the news row; a confirmed delete marks the message DELETED, removes the row and recounts
 * the badges through the base class.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>News of the club can be deleted.</summary>
public sealed class ClubNewsInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createClubNewsMessageItem);
        item.onItemDeleteConfirm = () => delete(item);
    }
}
