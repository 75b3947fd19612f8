/*
 * Adds the row of a gifted life, marks it as seen when the lives tab opens, and pays one life on a
 * claim.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>A life waits until the player has room for it.</summary>
public sealed class LivesRewardInboxMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createLivesRewardMessageItem);
        list.context.switchToLivesTab += markAsSeen;
        item.onClaimed = () =>
        {
            // With full lives nothing is taken, so the message and its row remain for a later
            // claim.
            if (services.lives.hasMaxLives())
                services.model.runCommand("showLivesPopup");
            else
                take(item, () => services.lives.addLives(1));
        };
    }
}
