using Velmora.Game.Core.Haptics;
using Velmora.Game.Core.Sound;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Economy.Rewards.Flights;
using Velmora.Game.Economy.Wallet;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Luck.Screens;

/// <summary>The days of daily luck as cards. Today's turns over, and what it holds flies to its place when it is claimed.</summary>
public sealed class DailyLuckUniversalPopup : UnclosablePopup, IAnimatedPopup
{
    public const float CLOSE_DELAY = 2;

    [Field] private List<DailyLuckUICard> _daysCard = [];
    [Field] private Button? _claimButton;

    private DailyLuckUICard? _currentCard;
    private RewardFlyHelper? _flyHelper;
    private DailyLuckTypeOfFlyAnimation? _flyAnimation;
    private bool _hasFakeBars;

    public Action? onClaimClickAction { get; set; }

    public void Initialize(int day, RewardsConfig.RewardItem reward, RewardFlyHelper flyHelper)
    {
        endFlight();
        (_flyHelper, _flyAnimation, _currentCard) = (flyHelper, new DailyLuckTypeOfFlyAnimation(), _daysCard.ElementAtOrDefault(day - 1));
        _claimButton?.interactable = true;
        if (day < 1)
            return;
        for (var i = 0; i < _daysCard.Count; i++)
            _daysCard[i].initialize(_daysCard[i] == _currentCard ? reward : null, i + 1, day);
    }

    public void onClaimClickHandler() => onClaimClickAction?.Invoke();

    public void startClaimAnimation()
    {
        if (_flyHelper is not { } helper || !sceneObject.isActive)
            return;
        _claimButton?.interactable = false;
        _hasFakeBars = true;
        World.current.find<TopWalletPanel>()?.setSecondRowBeside(true);
        helper.showFakeBars();
        run(startActionWithDelay(CLOSE_DELAY, () =>
        {
            endFlight();
            onCloseClicked();
        }));
        _daysCard.ForEach(static card => card.stepBack());
        _currentCard?.disableGrids();
        _currentCard?.showAsDone();
        foreach (var item in _currentCard?.rewards ?? [])
            _flyAnimation!.fly(item, helper, null, landed =>
            {
                landed.sceneObject.setActive(false);
                helper.updateBarValuesByType(landed.type);
                SoundManager.play(SoundKeys.COIN_HITS_TARGET);
                HapticEvents.controller?.onBoosterLandedOnDailyLuck();
            });
    }

    public override void playAppearanceSoundEffect() => SoundManager.play(UISoundKeys.DAILY_LUCK_CARDS_FALL);

    protected override void onDisabled()
    {
        endFlight();
        base.onDisabled();
    }

    private void endFlight()
    {
        _flyAnimation?.Dispose();
        if (_hasFakeBars)
        {
            _flyHelper?.hideFakePanels();
            World.current.find<TopWalletPanel>()?.setSecondRowBeside(false);
        }
        _hasFakeBars = false;
    }
}
