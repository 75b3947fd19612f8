using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Screens;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>Gives one message its item in the list, and the item its commands.</summary>
public abstract class BaseInboxMessageInitializer(InboxList list, InboxMessage message)
{
    protected InboxList list { get; } = list;

    protected InboxMessage message { get; } = message;

    protected InboxServices services => list.services;

    public abstract void init();

    protected T append<T>(Func<InboxMessage, T> create) where T : MessageItemContext
    {
        var item = create(message);
        list.items.Add(item);
        return item;
    }

    /// <summary>The tab of the message has opened. One that was taken in the meantime must not come back by that.</summary>
    protected void markAsSeen()
    {
        if (message.status != InboxMessageStatuses.NEW)
            return;
        list.manager.changeMessageStatus(message.id, InboxMessageStatuses.OPENED);
        list.context.calculateMessages();
    }

    protected void delete(MessageItemContext item)
    {
        list.manager.changeMessageStatus(item.messageId, InboxMessageStatuses.DELETED);
        list.context.removeMessage(item);
        list.context.calculateMessages();
    }

    /// <summary>Pays what the message carries and takes it off the list. Says whether it paid.</summary>
    protected bool take(MessageItemContext item, Action pay)
    {
        var hasPaid = list.manager.take(message, InboxMessageStatuses.DELETED, pay);
        delete(item);
        return hasPaid;
    }

    protected void showAlone(GlobalMessageItemContext item, bool hasGift, int amount)
    {
        services.model.runCommand("showMessagePopup");
        list.fillCurrentMessage(item, hasGift, amount);
    }

    protected void offerHelp(GroupCurrencyMessageItemContext item)
    {
        list.context.switchToGiftsTab += markAsSeen;
        item.onClaimed = () => take(item, () => services.rewards.applyReward(item.rewardId, RewardTypes.HELP_IN_GROUP));
    }
}
