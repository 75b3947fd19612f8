using Velmora.Game.App.Session;
using Velmora.Game.Level.Steps;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>Shows the reward of a level of the ladder in the chest's popup.</summary>
public sealed class ShowRewardPopupManager : Component
{
    /// <summary>The moment to grant the reward.</summary>
    public event Action? allRewardsShown;

    public event Action? rewardPopupClosed;

    /// <summary>Asked while the popup is open, it hides it.</summary>
    public void onShowReward(RewardsConfig.RewardItem? reward)
    {
        var popups = GameSession.Instance!.getPopupManager();
        if (popups.isPopupActive<ShowRewardsPopup>())
        {
            popups.hidePopup<ShowRewardsPopup>();
            return;
        }
        if (popups.showPopup<ShowRewardsPopup>() is not { } popup)
            return;
        popup.allRewardsShown += onAllRewardsShown;
        popup.waitPopupClosing(() =>
        {
            popup.allRewardsShown -= onAllRewardsShown;
            rewardPopupClosed?.Invoke();
        });
        popup.show(reward);
    }

    protected override void onEnabled() => LevelStepsPopup.showRewardPopup += onShowReward;

    protected override void onDisabled() => LevelStepsPopup.showRewardPopup -= onShowReward;

    private void onAllRewardsShown() => allRewardsShown?.Invoke();
}
