using Velmora.Game.Account.Progress;
using Velmora.Game.App.Platform;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Settings.Rating;

/// <summary>The question whether the player likes the game, and what each answer leaves in the progress.</summary>
public sealed class RateFlowController : DataContext
{
    public const string Name = "rateGame";

    private readonly Func<IPopupManager> _getPopupManager;
    private readonly IEventFlowConflictResolver _flows;
    private readonly IPlayerPersistenceManager _progress;
    private readonly IRateGameRequester _store;

    public RateFlowController(Func<IPopupManager> getPopupManager, IEventFlowConflictResolver flows, IPlayerPersistenceManager progress,
        IRateGameRequester store)
    {
        (_getPopupManager, _flows, _progress, _store) = (getPopupManager, flows, progress, store);
        this[nameof(loveIt)] = (Action)loveIt;
        this[nameof(notSureYet)] = (Action)notSureYet;
        this[nameof(closedManually)] = (Action)closedManually;
        this[nameof(gotoStoreReview)] = (Action)gotoStoreReview;
        this[nameof(endFlow)] = (Action)endFlow;
        this["canReview"] = store.isAvailable;
        this["hasSupport"] = SupportPage.exists;
        state = RateFlowStates.RATE_US_QUESTION;
    }

    public enum RateFlowStates
    {
        RATE_US_QUESTION = 1,
        AWESOME = 2,
        MAYBE_LAYER = 3,
    }

    public RateFlowStates state { get => getValue<RateFlowStates>(); private set => setValue(value); }

    private RateUsData answers => _progress.player.rateUsData;

    public RateGamePopup? showPopup()
    {
        state = RateFlowStates.RATE_US_QUESTION;
        return _getPopupManager().showPopup<RateGamePopup>();
    }

    public void loveIt()
    {
        state = RateFlowStates.AWESOME;
        note(answers.setHighRating);
    }

    public void notSureYet()
    {
        if (answers.isNeverShown())
        {
            note(answers.rateUsShownOnce);
            state = RateFlowStates.MAYBE_LAYER;
        }
        else if (answers.isShownOnce())
        {
            note(answers.setLowRating);
            _getPopupManager().hidePopup<RateGamePopup>();
        }
    }

    public void closedManually()
    {
        if (answers.isNeverShown())
            note(answers.rateUsShownOnce);
        else if (answers.isShownOnce())
            note(answers.rateUsShownTwice);
    }

    public void gotoStoreReview()
    {
        note(answers.setHighRating);
        _getPopupManager().hidePopup<RateGamePopup>();
        _store.requestRateGame();
    }

    public void endFlow() => _flows.flowEnded(EventFlowTypes.RateUs);

    private void note(Action answer)
    {
        answer();
        _progress.saveSoon();
    }
}
