using Velmora.Game.Core.Constants;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Time;
using Velmora.Game.Core.Timers;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Birdie.Screens;

/// <summary>The streak, the time of its reward, the page of the popup and the commands of its buttons.</summary>
public sealed class BirdieBountyContext : DataContext
{
    public const string NAME = "earlyBird";
    public const int MAX_WINS = BirdieBountyData.maxWinInARow;
    public const string BBRewardTimer = "BB_RewardTimer";

    private readonly Func<IPopupManager> _getPopupManager;
    private readonly IModel _model;
    private readonly BirdProgressContext _progress = new();

    [InjectFromServiceLocator] private readonly ITimerManager _timerManager = null!;

    private ITimer? _timer;
    private int _wins;

    public BirdieBountyContext(Func<IPopupManager> getPopupManager, IModel model)
    {
        (_getPopupManager, _model) = (getPopupManager, model);
        this["available"] = this["joined"] = this["informationBoxOpened"] = false;
        this["winInRow"] = 0;
        isRewardActive = isBonusExpired = false;
        closeButtonActive = leadsToLevel = true;
        addCommands();
        model.registerContext(BirdProgressContext.NAME, _progress);
    }

    public event Action? onOpenEvent;

    public event Action? onOpenManuallyEvent;

    public event Action? onJoinedEvent;

    public event Action? onRestartEvent;

    public event Action? onClaim;

    public event Action? onComplete;

    public event Action? onRewardExpired;

    public bool isRewardActive { get => getValue<bool>(); private set => setValue(value); }

    public bool isBonusExpired { get => getValue<bool>(); private set => setValue(value); }

    public string? rewardTimer { get => getValue<string>(); private set => setValue(value); }

    public bool closeButtonActive { get => getValue<bool>(); set => setValue(value); }

    /// <summary>Whether the popup offers Play. After a level it doesn't: other things wait to be shown.</summary>
    public bool leadsToLevel { get => getValue<bool>(); set => setValue(value); }

    public void setEarlyBirdData(BirdieBountyData data)
    {
        this["joined"] = data.isJoined();
        this["available"] = data.available;
        this["winInRow"] = _wins = data.winsCount;
        this["rewardWaiting"] = data.isRewardWaiting;
        isBonusExpired = data.isBonusExpired();
        isRewardActive = data.isRewardActive();
        letTimerGo();
        if (isRewardActive)
        {
            onRewardTick(data.rewardCooldown);
            scheduleRewardTimer(data.rewardCooldown);
        }
        _progress.setIcon(_wins, MAX_WINS);
    }

    public void scheduleRewardTimer(int seconds)
    {
        if (seconds == 0)
            return;
        letTimerGo();
        _timer = _timerManager.scheduleTimer(BBRewardTimer, seconds);
        _timer.onTick += onRewardTick;
        _timer.onExpire += onRewardTimeUp;
    }

    public EarlyBirdPopup? showPopup(BirdieBountyState state)
    {
        var popup = _getPopupManager().showPopup<EarlyBirdPopup>();
        this["state"] = state;
        return popup;
    }

    public void showStats() => (this["openManuallyEventCommand"] as Action)?.Invoke();

    public void eventOpenedManually() => onOpenManuallyEvent?.Invoke();

    public bool isStarterBonusActive() => _wins == MAX_WINS;

    public void switchPanelToActiveState() => getBirdieBountyBonusPanelContext()?.switchToActiveState();

    public void switchPanelToInactiveState() => getBirdieBountyBonusPanelContext()?.switchToInactiveState();

    public void updateBonusRewardState()
    {
        if (isStarterBonusActive())
            switchPanelToActiveState();
        else
            switchPanelToInactiveState();
    }

    public void showBonusRewards() => _getPopupManager().getPopup<EarlyBirdPopup>(true)?.showRewardPanel().forget();

    public void hideBonusRewards() => _getPopupManager().getPopup<EarlyBirdPopup>(true)?.hideRewardPanel();

    public void setAppearAfterWinPopupTrigger()
    {
        this["popupResetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
        this["popupSetTrigger"] = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;
    }

    public BirdieBountyBonusPanelContext? getBirdieBountyBonusPanelContext() =>
        _model.getContext<BirdieBountyBonusPanelContext>(BirdieBountyBonusPanelContext.NAME);

    private void addCommands()
    {
        this["openEventCommand"] = () => onOpenEvent?.Invoke();
        this["openManuallyEventCommand"] = (Action)eventOpenedManually;
        this["showIntro"] = () => { showPopup(BirdieBountyState.Intro); };
        this["letsGoBtn"] = (Action)letsGo;
        this["restart"] = () => onRestartEvent?.Invoke();
        this["claim"] = () => onClaim?.Invoke();
        this["complete"] = () => onComplete?.Invoke();
        this["openInformationBox"] = () => { this["informationBoxOpened"] = true; };
        this["closeInformationBox"] = () => { this["informationBoxOpened"] = false; };
        this["transition_4_5_completed"] = this["transition_5_0_completed"] = static () => { };
        this["bonusRewardAppeared"] = this["bonusRewardHidden"] = () => { closeButtonActive = true; };
    }

    private void letsGo()
    {
        this["state"] = BirdieBountyState.Progress;
        onJoinedEvent?.Invoke();
        this["joined"] = true;
    }

    private void onRewardTick(int seconds) => rewardTimer = TimeUtils.formatDDHH_HHMMSS(Math.Max(0, seconds));

    private void onRewardTimeUp()
    {
        letTimerGo();
        (rewardTimer, isBonusExpired, isRewardActive) = ("", true, false);
        onRewardExpired?.Invoke();
    }

    private void letTimerGo()
    {
        if (_timer != null)
            (_timer.onTick, _timer.onExpire) = ((_timer.onTick - onRewardTick)!, (_timer.onExpire - onRewardTimeUp)!);
        _timer = null;
    }
}
