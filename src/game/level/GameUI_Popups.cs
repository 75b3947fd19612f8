using Velmora.Game.App.Session;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Level.Boosters;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Tracking.State;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Level;

/// <summary>The popups of a level, and what the player's answers mean for it.</summary>
public sealed class GameUI_Popups : Component
{
    private PreFailPopup? _prefailPopup;
    private FailLevelPopup? _failPopup;
    private MoreLivesPopup? _moreLivesPopup;
    private bool _isLostLevelWaiting;

    /// <summary>The player has paid for more moves.</summary>
    public event Action? addMoreMovesBought;

    /// <summary>The player has bought an offer that brings moves.</summary>
    public event Action? ommOfferPurchased;

    /// <summary>The player tries a lost level again.</summary>
    public event Action? restartLevel;

    /// <summary>The player has bought lives during a level.</summary>
    public event Action? buyMoreLives;

    /// <summary>The player goes back to the room from a lost level.</summary>
    public event Action? leaveLostLevel;

    private static IPopupManager popups => GameSession.Instance!.getPopupManager();

    private LevelController level => get<GameUIManager>()!.getLevelController!();

    public T? showPopup<T>() where T : BasePopup => popups.showPopup<T>();

    public T? hidePopup<T>() where T : BasePopup => popups.hidePopup<T>();

    public void showInGameBoosterPopup() => showPopup<BuyInGameBoosterPopup>();

    public bool isFailPopupActive() => _failPopup is { isActiveAndEnabled: true };

    /// <summary>The popup that sells moves comes soon, and its pictures should be there with it.</summary>
    public void onCountOfMovesChanged(int count)
    {
        if (count == 0 && level.currentStatus == SessionStatus.PLAY && _prefailPopup != null)
            Pictures.bring(_prefailPopup.sceneObject).forget();
    }

    /// <summary>A lost level can't be tried again without a life. Whoever buys none is back where he came from.</summary>
    public void offerLives()
    {
        if (showPopup<MoreLivesPopup>() is not { } popup)
            return;
        _isLostLevelWaiting = true;
        popup.closeCallback = (popup.closeCallback - showFailPopup)!;
        popup.closeCallback += showFailPopup;
    }

    protected override void onCreated()
    {
        _prefailPopup = popups.getPopup<PreFailPopup>(true);
        _failPopup = popups.getPopup<FailLevelPopup>(true);
        _moreLivesPopup = popups.getPopup<MoreLivesPopup>(true);
        if (_prefailPopup != null)
        {
            _prefailPopup.showCallback += onPreFailShow;
            _prefailPopup.ommOfferPurchased += onOmmOfferPurchased;
            _prefailPopup.successCallback += onAddMoreMovesBought;
            _prefailPopup.closeCallback += onPreFailClose;
        }
        if (_failPopup != null)
        {
            _failPopup.successCallback += onRestartLevel;
            _failPopup.closeCallback += onFailClose;
            _failPopup.onBuyBoosterClick += onBuyBoosterClick;
        }
        if (_moreLivesPopup != null)
            _moreLivesPopup.successCallback += onBuyMoreLives;
        InGameBoosterButton.showInGameBoosterPopup += showInGameBoosterPopup;
        BuyBoosterPopup.onBoosterBought += onBoosterBought;
    }

    protected override void onDestroyed()
    {
        InGameBoosterButton.showInGameBoosterPopup -= showInGameBoosterPopup;
        BuyBoosterPopup.onBoosterBought -= onBoosterBought;
        if (exists(_prefailPopup))
        {
            _prefailPopup.showCallback -= onPreFailShow;
            _prefailPopup.ommOfferPurchased -= onOmmOfferPurchased;
            _prefailPopup.successCallback = (_prefailPopup.successCallback - onAddMoreMovesBought)!;
            _prefailPopup.closeCallback = (_prefailPopup.closeCallback - onPreFailClose)!;
        }
        if (exists(_failPopup))
        {
            _failPopup.successCallback = (_failPopup.successCallback - onRestartLevel)!;
            _failPopup.closeCallback = (_failPopup.closeCallback - onFailClose)!;
            _failPopup.onBuyBoosterClick -= onBuyBoosterClick;
        }
        if (exists(_moreLivesPopup))
        {
            _moreLivesPopup.successCallback = (_moreLivesPopup.successCallback - onBuyMoreLives)!;
            forgetFailPopup();
        }
    }

    /// <summary>Whoever plays on has not asked to leave; one who has said so already does.</summary>
    private static void withdrawQuestion()
    {
        if (popups.getPopup<ExitLevelPopup>(true) is { IsActiveOnScene: true, isHidingNow: false } question)
            question.hideWithoutAnswer();
    }

    private void onPreFailShow()
    {
        withdrawQuestion();
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.PREFAIL_POPUP_SHOWN,
            PreFailPopup.findPack(level.levelModel.failCounter).price);
        var panels = World.current.find<GameUI_OtherElements>();
        panels?.moveCrystalsPanelToRightPosition();
        panels?.lightGoals(true);
        _prefailPopup!.waitPopupClosing(() =>
        {
            panels?.returnCrystalsPanelToInitialPosition();
            panels?.lightGoals(false);
        });
    }

    private void onAddMoreMovesBought()
    {
        _prefailPopup!.waitPopupClosing(() => showPopup<MovesAddedPopup>());
        addMoreMovesBought?.Invoke();
    }

    private void onOmmOfferPurchased()
    {
        _prefailPopup!.waitPopupClosing(() => showPopup<MovesAddedPopup>());
        ommOfferPurchased?.Invoke();
    }

    private void onPreFailClose(BasePopup popup) => giveUp().forget();

    /// <summary>The level stays open until the server has answered, whatever it says.</summary>
    private async Task giveUp()
    {
        var lost = level;
        var field = lost.levelModel;
        GameSession.Instance!.InvokeTrackingEvent(Tracking.Tracking.LEVEL_FAIL, LevelExitTrackingData.create(lost));
        await lost.surroundings.uploadProgress();
        // The player may have left meanwhile.
        if (!isDestroyed && lost.levelModel == field && field.isFieldCreated)
            lost.levelLost();
    }

    private void onRestartLevel()
    {
        forgetFailPopup();
        restartLevel?.Invoke();
    }

    private void onFailClose(BasePopup popup)
    {
        forgetFailPopup();
        level.howFillTheFieldDecisionMaker.rtba_Manager?.removeOneMorePlayerTry();
        leaveLostLevel?.Invoke();
    }

    private void onBuyBoosterClick(PreGameBoosterTypes type)
    {
        popups.getPopup<BuyBoosterPopup>(true)?.setup(type);
        showPopup<BuyBoosterPopup>();
    }

    private void onBoosterBought(PreGameBoosterTypes type)
    {
        if (isFailPopupActive())
            _failPopup!.onBoosterBought();
    }

    private void onBuyMoreLives()
    {
        // The popup also sells lives in the room.
        if (!_isLostLevelWaiting)
            return;
        forgetFailPopup();
        buyMoreLives?.Invoke();
    }

    private void showFailPopup(BasePopup popup)
    {
        forgetFailPopup();
        showPopup<FailLevelPopup>();
    }

    private void forgetFailPopup()
    {
        _isLostLevelWaiting = false;
        if (_moreLivesPopup != null)
            _moreLivesPopup.closeCallback = (_moreLivesPopup.closeCallback - showFailPopup)!;
    }
}
