using Velmora.Game.Core.Constants;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Screens;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Events.Stars.Screens;

/// <summary>Feeds the board and the small popup of the stars event, and opens and closes them.</summary>
public sealed partial class StarsEventContext : LeaderboardContext
{
    public const string NAME = "starsEvent";

    private const int SHOW_BOARD_POPUP_FRAMES_DELAY = 3;
    private const string kIntroZeroAnimationTriger = "StarsEventZero";
    private const string kLeaderboardStateAnimationTriger = "ShowLeaderboard";
    private const string kStarsEventPlayButtonTrigger = "StarsToGo";
    private const string SEND_STAR_TRIGGER = "SendStar";
    private const string WIN_GIFT_TRIGGER = "WinGift";

    private readonly Func<IPopupManager> _getPopupManager;
    private readonly StarsEventFlyItemsContext _flyItems;
    private Action? _nextBtnListeners;

    public StarsEventContext(Func<IPopupManager> getPopupManager, StarsEventFlyItemsContext flyItems)
    {
        (_getPopupManager, _flyItems) = (getPopupManager, flyItems);
        (isAvailable, joined, playNowBtnActive, exitBtnActive) = (false, false, true, true);
        this["openUniversalPopup"] = () => { openUniversalPopupMethod(); };
        this["closeUniversalPopup"] = this["timeToShootStartBtn"] = (Action)closeUniversalPopup;
        this["showInfo"] = () => { transitionTrigger = kIntroZeroAnimationTriger; };
        this["goToLeaderboard"] = () => { (transitionTrigger, playNowBtnActive) = (kLeaderboardStateAnimationTriger, true); };
        this["playNow"] = (Action)playNow;
        this["exit"] = () => boardPopup?.onCloseClicked();
        this["nextBtnPressed"] = () => _nextBtnListeners?.Invoke();
        openGracePeriodPopup = () => showUniversalPopup(StarsEventState.GracePeriod);
        this["openExpiredEventPopup"] = () => { showUniversalPopup(StarsEventState.ExpiredEvent); };
    }

    public event Action? onBoardPopupOpened;

    public event Action? onUniversalPopupHide;

    public bool isAvailable { get => getValue<bool>(); set => setValue(value); }

    public bool joined { get => getValue<bool>(); private set => setValue(value); }

    public StarsEventState state { get => getValue<StarsEventState>(); private set => setValue(value); }

    /// <summary>Chooses the page of the board.</summary>
    public string? transitionTrigger
    {
        get => getValue<string>();
        private set
        {
            setValue(value);
            this["areRulesShown"] = value == kIntroZeroAnimationTriger;
        }
    }

    public string? bigStarTrigger { get => getValue<string>(); set => setValue(value); }

    public bool playNowBtnActive { get => getValue<bool>(); private set => setValue(value); }

    public bool exitBtnActive { get => getValue<bool>(); private set => setValue(value); }

    public Action? goToGame { get => getValue<Action>(); set => setValue(value); }

    public Action? pressIconBtn { get => getValue<Action>(); set => setValue(value); }

    public Action? openGracePeriodPopup { get => getValue<Action>(); set => setValue(value); }

    /// <summary>How many stars are still on their way to the player's row.</summary>
    public int waitForScore { get; private set; }

    /// <summary>Null until it has been shown.</summary>
    public StarsEventBoardPopup? boardPopup => _getPopupManager().getPopup<StarsEventBoardPopup>(false);

    public bool isBoardOpen => boardPopup is { IsActiveOnScene: true, isHidingNow: false };

    public void joinToEvent() => joined = true;

    public void disconnectFromEvent() => joined = false;

    public void subscribeOnNextBtnPressed(Action listener) => _nextBtnListeners += listener;

    public void unsubscribeFromNextBtnPressed(Action listener) => _nextBtnListeners -= listener;

    public StarsEventBoardPopup? showStarsEventIntroPopupFlow()
    {
        (exitBtnActive, transitionTrigger) = (true, kIntroZeroAnimationTriger);
        var popup = _getPopupManager().showPopup<StarsEventBoardPopup>();
        popup?.waitUntilShows(() =>
        {
            (state, playNowBtnActive) = (StarsEventState.Connected, true);
            onBoardPopupOpened?.Invoke();
        });
        return popup;
    }

    public Task openEventBoardPopup()
    {
        (transitionTrigger, playNowBtnActive) = (kLeaderboardStateAnimationTriger, true);
        return openBoardPopupWithDelay(exitBtnEnabled: true);
    }

    /// <summary>Ends when the board has been switched on.</summary>
    public async Task openBoardPopupWithDelay(bool exitBtnEnabled)
    {
        await Delay.frames(SHOW_BOARD_POPUP_FRAMES_DELAY);
        _getPopupManager().showPopup<StarsEventBoardPopup>();
        exitBtnActive = exitBtnEnabled;
        this["scrollSpeed"] = 0f;
        onBoardPopupOpened?.Invoke();
    }

    public StarsEventBoardPopup? closeEventBoardPopup()
    {
        playerItemContext?.substractScore(-Math.Max(0, waitForScore));
        return _getPopupManager().hideIfOpen<StarsEventBoardPopup>();
    }

    public StarsEventUniversalPopup? showEndPopup() => showUniversalPopup(StarsEventState.Ended);

    public StarsEventUniversalPopup? showUniversalPopup(StarsEventState content)
    {
        state = content;
        return openUniversalPopupMethod();
    }

    public void setAppearAfterWinPopupTrigger() => transitionTrigger = GameVisualConstants.APPREAR_AFTER_WIN_POPUP;

    public void playSendStarTrigger() => playBigStar(SEND_STAR_TRIGGER);

    public void playWinGiftTrigger() => playBigStar(WIN_GIFT_TRIGGER);

    public void playAnimationOnPlayButton() => this["playButtonTrigger"] = kStarsEventPlayButtonTrigger;

    public void disableButttons() => (playNowBtnActive, exitBtnActive) = (false, false);

    public void enablePlayButton() => playNowBtnActive = true;

    public void onAnimationsCompleted()
    {
        (playNowBtnActive, exitBtnActive) = (true, true);
        getNextGoalItem()?.playEarnStarsAnimation(substructEarnStarsOnAllGoals).forget();
    }

    public void waitScoreAnimation(int score) => waitForScore = score;

    public void decreaseScoreAnimation() => waitForScore--;

    public void animateFlyItem(int id, BindEventFlyItemAnimation.FlyAnimationData data) => _flyItems.animate(id, data);

    private void playBigStar(string trigger)
    {
        this["resetBigStarTrigger"] = trigger;
        this["setBigStarTrigger"] = trigger;
    }

    private void playNow()
    {
        closeEventBoardPopup();
        closeUniversalPopup();
        model?.runCommand(PlayWithEvents.COMMAND);
    }

    private StarsEventUniversalPopup? openUniversalPopupMethod()
    {
        var popup = _getPopupManager().showPopup<StarsEventUniversalPopup>();
        popup?.waitPopupClosing(() => onUniversalPopupHide?.Invoke());
        this["universalPopupExitBtnActive"] = true;
        return popup;
    }

    private void closeUniversalPopup() => _getPopupManager().hideIfOpen<StarsEventUniversalPopup>();
}
