using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Sound;
using Velmora.Game.Core.Ui;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>The intro of the birdie bounty, and the tree in which the bird climbs.</summary>
public sealed class EarlyBirdPopup : UnclosablePopup, IAnimatedPopup
{
    [Field] private EarlyBirdPopupAnimationController _controller = null!;
    [Field] private BirdieBountyPanel _bountyUnlockedPanel = null!;
    [Field] private BirdieBountyPanel _bountyIsUpPanel = null!;
    [Field] private BirdieBountyPanel _rewardPanel = null!;
    [Field] private BirdieBountyPanel _streakLostPanel = null!;

    private List<UIRevealAnimator> _revealAnimators = [];

    public void initialize(BirdieBountyPersistenceData data, int eventID)
    {
        _bountyUnlockedPanel.hide();
        _rewardPanel.hide();
        _bountyIsUpPanel.hide();
        _streakLostPanel.hide();
        _controller.initialize(data, eventID);
    }

    public Task playAnimation() => _controller.playAnimation();

    public Task showBountyUnlockedPanel()
    {
        SoundManager.play(UISoundKeys.EARLY_BIRD_GIFT_WON);
        return _bountyUnlockedPanel.showAsync();
    }

    public Task showRewardPanel() => _rewardPanel.showAsync();

    public Task showBountyIsUpPanel() => _bountyIsUpPanel.showAsync();

    public void hideRewardPanel() => _rewardPanel.hide();

    public async Task playLoseTransition()
    {
        await _controller.playLoseTransition();
        if (isDestroyed)
            return;
        _bountyUnlockedPanel.hide();
        _rewardPanel.hide();
        await showBountyIsUpPanel();
    }

    public async Task playStreakLost()
    {
        await _controller.playFallFromBranch();
        if (!isDestroyed)
            await _streakLostPanel.showAsync();
    }

    public override void onCloseClicked() => closeAsync().forget();

    public Task closeAsync()
    {
        base.onCloseClicked();
        return Task.WhenAll(_revealAnimators.Select(static part => part.hideAsync()));
    }

    protected override void onCreated()
    {
        base.onCreated();
        _revealAnimators = sceneObject.getAllInChildren<UIRevealAnimator>();
    }
}
