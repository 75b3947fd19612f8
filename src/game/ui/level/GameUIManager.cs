using Velmora.Game.App.Session;
using Velmora.Game.Economy.Lives;
using Velmora.Game.Economy.Store;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Ui.Level;

/// <summary>What surrounds the field while a level is played. The owner of the levels connects it to them.</summary>
public sealed class GameUIManager : Component
{
    /// <summary>Gives the running level; set by the owner of the levels.</summary>
    public Func<LevelController>? getLevelController;

    // Listeners add their callbacks to what is there.

    /// <summary>The player tries the level again.</summary>
    public Action restartLevel { get; set; } = () => { };

    /// <summary>The player has paid for more moves.</summary>
    public Action addMoreMovesBought { get; set; } = () => { };

    /// <summary>The player wants to buy lives.</summary>
    public Action buyMoreLives { get; set; } = () => { };

    /// <summary>The win has been shown to its end.</summary>
    public Action onWinPopupCurrencyAnimationsComplete { get; set; } = () => { };

    public bool isInit { get; private set; }

    public void init() => isInit = true;

    public void onSetLevelTargetChange(LevelTargets targets)
    {
    }

    public void onGameFieldFullyGenerated(LevelModel model)
    {
    }

    public void onLevelStarted()
    {
    }

    public void onWinFlowStarted()
    {
    }

    public void onLevelComplete(LevelCompleteData data)
    {
    }

    public void onWinFlowEnded() => onWinPopupCurrencyAnimationsComplete();

    public void showComboMessage(int matchesInARow, float fieldCenter)
    {
    }

    public void onShowPopup(string popupName)
    {
        switch (popupName)
        {
            case PopupNames.FAIL_POPUP: show<FailLevelPopup>(); break;
            case PopupNames.PRE_FAIL_POPUP:
                if (show<PreFailPopup>() == null)
                    getLevelController!().levelLost();
                break;
            case PopupNames.NO_MORE_LIVES_POPUP:
                GameSession.getServiceLocator().getService<IPurchasePointMonitor>().setState(PurchasePointType.NO_MORE_LIVES_POPUP_MATCH3);
                show<MoreLivesPopup>();
                break;
        }
    }

    public void hideSidePanels()
    {
    }

    public void showRoomAsBackground()
    {
    }

    public void hideRoomAsBackground()
    {
    }

    private static T? show<T>() where T : BasePopup => GameSession.Instance?.getPopupManager().showPopup<T>();
}
