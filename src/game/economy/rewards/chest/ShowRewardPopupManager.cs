using Velmora.Game.Content.Configs;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Economy.Rewards.Chest;

/// <summary>Shows the reward of a level of the ladder in the chest's popup, which lies among its children.</summary>
public sealed class ShowRewardPopupManager : Component
{
    private ShowRewardsPopup _popup = null!;

    /// <summary>The moment to grant the reward.</summary>
    public event Action? allRewardsShown;

    public event Action? rewardPopupClosed;

    /// <summary>Asked while the popup is open, it hides it.</summary>
    public void onShowReward(RewardsConfig.RewardItem? reward)
    {
        _popup.allRewardsShown -= onAllRewardsShown;
        if (_popup.IsActiveOnScene)
        {
            _popup.onCloseClicked();
            return;
        }
        _popup.allRewardsShown += onAllRewardsShown;
        _popup.sceneObject.setActive(true);
        _popup.show(reward);
    }

    protected override void onEnabled()
    {
        _popup = sceneObject.getInChildren<ShowRewardsPopup>(includeInactive: true)!;
        _popup.closeCallback += onPopupClosed;
    }

    protected override void onDisabled() => _popup.closeCallback = (_popup.closeCallback - onPopupClosed)!;

    private void onAllRewardsShown()
    {
        _popup.allRewardsShown -= onAllRewardsShown;
        allRewardsShown?.Invoke();
    }

    private void onPopupClosed(BasePopup popup) => rewardPopupClosed?.Invoke();
}
