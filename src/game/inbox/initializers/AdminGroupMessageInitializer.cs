/*
 * Adds the row of an administrator's reward and wires its claim, which pays through the base class
 * and then shows the reward popup.
 */
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>An administrator's reward is presented in the reward popup.</summary>
public sealed class AdminGroupMessageInitializer(InboxList list, InboxMessage message) : BaseInboxMessageInitializer(list, message)
{
    public override void init()
    {
        var item = append(services.itemFactory.createGroupAdminMessageItem);
        // Appended behind the context's own tab handler, so it runs after that one has marked and
        // recounted.
        list.context.switchToGiftsTab += markAsSeen;
        item.onClaimed = () =>
        {
            // The row goes either way, but the popup follows only if the reward was paid.
            if (take(item, () => services.rewards.applyReward(item.rewardId, RewardTypes.ADMIN_GIFT)))
                present(item.rewardId);
        };
    }

    private void present(int rewardId)
    {
        var popups = services.getPopupManager();
        if (popups.isPopupActive<MessagesPopup>())
            popups.hidePopup<MessagesPopup>();
        services.rewardPopup.setHeader("adminRewardHeader").setRewardId(rewardId).showPopup();
    }
}
