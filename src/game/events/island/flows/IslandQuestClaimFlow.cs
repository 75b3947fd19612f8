/*
 * Plays the last step of a decided quest, then claims the reward and shows it. The wait in run()
 * ends with a click on claim, with the popup being left, or with the expiry of the quest; each of
 * these leads to the same claim. present() turns the reward popup's callback into a task that can
 * be awaited.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>
/// Shows the player reach the island, claims their share and presents it. However the popup is left, the share is claimed.
/// </summary>
public sealed class IslandQuestClaimFlow : IslandQuestFlow
{
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;

    protected override async Task run()
    {
        var isCollected = false;
        screen.hideCloseButton();
        await screen.showPopupWithWinAnimations(data, _holder.getPreviousData(), () => isCollected = true)
            .closedOr(() => isCollected || data.isExpired());
        screen.hidePopup();
        var reward = await complete();
        // Started before the reward is shown, so that the new status loads while the player looks
        // at it.
        var refreshing = refresh();
        // A null reward, from a refused or unanswered claim, also fails this test.
        if (reward?.isNothing() == false)
            await present(reward.asRewardItem());
        await refreshing;
        screen.showCloseButton();
    }

    private Task present(RewardsConfig.RewardItem reward)
    {
        var gone = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _rewardPopup.setReward(reward).setHeader("islandQuestReward").setEventType(IUniversalRewardPopupController.EventsType.IslandQuest)
            .setRewardType(UniversalRewardRewardType.REWARD_BOX_BROWN)
            .setRewardType(RewardTypes.ISLAND_QUEST).setPopupClosedCallback(() => gone.TrySetResult()).showPopup();
        return gone.Task;
    }
}
