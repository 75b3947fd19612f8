/*
 * Decides what the player sees of the stars event: what a press on its icon opens, which intro or
 * farewell is shown, and how a won level reaches the board. The level listeners leave the outcome
 * in levelStatus, and openBoard uses it up once the context has come to rest. The state comes from
 * two places: data is the reply now held, saved is the player's own record, which noteSubEvent
 * moves on when a reply names another event or sub-event. Endings go through sayFarewell to
 * onEventOver, which closes the event locally before the server is told.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Stars.Data;
using Velmora.Game.Events.Stars.Screens;
using Velmora.Game.Level.Contexts;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;
using static Velmora.Game.Net.Transport.ClientServerAPICodes;

namespace Velmora.Game.Events.Stars;

/// <inheritdoc/>
public sealed partial class StarsEventController(
    StarsEventContext context, SendOpenStarsEventContext opening, Func<IEventFlowFactory> createIconClickFlows,
    StarsEventAnimationHandler animation, StarsEventManualAnimationHandler manualAnimation) : IStarsEventController
{
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;
    [InjectFromServiceLocator] private readonly IModel _model = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IStarsEventDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;
    [InjectFromServiceLocator] private readonly EventBoards _boards = null!;

    /// <summary>How the last level ended, as long as the board has not shown it.</summary>
    public enum LevelStatus
    {
        NONE = 0,
        WIN = 1,
        LOSE = 2,
        EXIT = 3,
    }

    /// <summary>
    /// Put back to NONE by openBoard. LOSE and EXIT get the same plain fill there as NONE; what
    /// they do is overwrite a WIN that the board has not shown yet.
    /// </summary>
    public LevelStatus levelStatus { get; private set; }

    public StarsEventType type => saved.type;

    private StarsEventData data => _dataHolder.getData();

    private StarsEventPersistenceData saved => _playerPersistenceManager.player.starsEventData;

    private bool isUnlocked =>
        _featureStatusProvider.isFeatureUnlocked(GameFeatures.STARS_EVENT_FOR_BEGINNERS)
        || _featureStatusProvider.isFeatureUnlocked(GameFeatures.STARS_EVENT);

    private bool isInProgress => data.isAvailable() && !saved.isSubEventOver(data.getSubEventId());

    public bool isAvailable() => data.isAvailable();

    public void onStarsEventCleared()
    {
        manualAnimation.init(data.score);
        saved.leaderBoardWasOpen = false;
        context.disconnectFromEvent();
    }

    public Task<bool> performIntroFlow()
    {
        manualAnimation.init(data.score);
        return showIntro();
    }

    public Task<bool> performIntroFlowManuallyOpened() => showIntro();

    public Task<bool> performMilestoneIntroFlow() => showIntro();

    public Task performTimesUpFlow() => sayFarewell(context.showUniversalPopup(StarsEventState.ExpiredEvent));

    [OnFieldsInjected]
    private void onInitialized()
    {
        _eventManager.addListener(GameSceneEvents.LevelWon, onLevelWon);
        _eventManager.addListener(GameSceneEvents.LevelFailed, () => { levelStatus = LevelStatus.LOSE; });
        _eventManager.addListener(GameSceneEvents.LevelExit, () => { levelStatus = LevelStatus.EXIT; });
        _dataHolder.onDataChanged += noteSubEvent;
        context.goToGame = gotoGame;
        // The variant is looked up at each press, since the player may join one later; until then
        // the press counts as StarsEvent.
        context.pressIconBtn =
            () => _boards.openIfFree(_eventsDataHolder.findJoinedStars()?.eventType ?? GameEventType.StarsEvent, onClickEventIcon);
        context.openGracePeriodPopup += () => onEventOver().forget();
    }

    /// <summary>Neither the stars nor the end of the last sub-event belong to a new one.</summary>
    private void noteSubEvent(StarsEventData reply)
    {
        // A reply with any other status must not touch the record. Going from event 7, sub-event 1
        // to event 7, sub-event 2 changes half of the pair, which is enough to set lastScore to 0
        // and completed to false; a repeated (7, 2) changes nothing.
        if (reply.response.status_code == StatusCode.SUCCESS && (saved.id, saved.subId) != (reply.getEventId(), reply.getSubEventId()))
            (saved.id, saved.subId, saved.lastScore, saved.completed) = (reply.getEventId(), reply.getSubEventId(), 0, false);
    }

    /// <summary>The status alone decides: a star must count also when the last request for the event's data has failed.</summary>
    private void onLevelWon()
    {
        // A null from findJoinedStars also meets "is not", so a player who has joined neither
        // variant leaves here. A missing level context does not match its pattern and counts as an
        // ordinary level. Leaving keeps levelStatus as it was.
        if (!isUnlocked || _eventsDataHolder.findJoinedStars() is not { completed: false }
            || _model.getContext<LevelComplexityContext>(LevelComplexityContext.NAME) is { isSpecialLevel: true })
            return;
        _requester.requestAsync(GetStarsEventCommand.ActionType.LevelWinOrLose).forget();
        levelStatus = LevelStatus.WIN;
    }

    private void gotoGame()
    {
        if (isUnlocked && isInProgress)
            _stage.playIfFree(openBoard);
        else
            _model.runCommand("gotoGame");
    }

    private async Task onClickEventIcon()
    {
        if (!isKnown())
            return;
        // The order matters. With boxes at 5 and 10 stars and a score of 10, no box lies ahead and
        // isEventActive is false; if that were asked first, a box still waiting in rewardsToApply
        // would be passed over for the farewell. An expired event is kept out of the second branch
        // and goes to the flows.
        if (data.hasRewardToApply())
            await performRewardFlow();
        else if (!data.isEventExpired() && !data.isEventActive())
            await endSubEvent();
        else if (data.isEventExpired() || !saved.isIntroShown(data.getEventId(), data.getSubEventId()))
            await runIconClickFlows();
        else
            await openBoard();
    }

    /// <summary>Whether there is something to show.</summary>
    private bool isKnown()
    {
        if (data.response.status_code is StatusCode.SUCCESS or StatusCode.ACTION_IS_NOT_AVAILABLE)
            return true;
        if (!data.isEmpty())
            Log.error($"[{nameof(StarsEventController)}] Unknown status code: {data.response.status_code}");
        return false;
    }

    private async Task runIconClickFlows()
    {
        await createIconClickFlows().create().executeAsync();
        if (context.isBoardOpen)
            manualAnimation.playAnimationIfNeed(data.score);
    }

    private async Task openBoard()
    {
        await context.cameToRest();
        if (levelStatus == LevelStatus.WIN && saved.countUnseenStars(data.score) > 0)
            context.fillAndRunWinAnimations(data);
        else
            context.fill(data);
        // Reset after the board is filled, so the next opening does not run the win animations
        // again without another win.
        levelStatus = LevelStatus.NONE;
        await context.openEventBoardPopup();
        manualAnimation.playAnimationIfNeed(data.score);
    }

    private async Task<bool> showIntro()
    {
        if (isUnlocked)
            _eventsStatusRequester.requestAsync().forget();
        var isRead = false;
        context.joinToEvent();
        // Subscribed before the popup is shown, so that no press is missed. Only onNext sets
        // isRead, so a popup closed without that button yields false.
        context.subscribeOnNextBtnPressed(onNext);
        await context.showStarsEventIntroPopupFlow().closedOr(() => isRead);
        context.unsubscribeFromNextBtnPressed(onNext);
        return isRead;

        void onNext() => isRead = true;
    }

    /// <summary>No box can be reached any more: the player has the last one, or others have taken the rest.</summary>
    private Task endSubEvent()
    {
        saved.completeSubEvent(data.getSubEventId());
        return sayFarewell(data.hasPlayerWonAllRewards() ? EventStage.popups.showPopup<StarsEventWinPopup>() : context.showEndPopup());
    }

    private Task sayFarewell(BasePopup? popup)
    {
        // Runs at once up to its first unfinished await: the record is completed and the context
        // disconnected before the wait for the popup begins, while the server calls go on
        // meanwhile.
        onEventOver().forget();
        return popup.closed();
    }

    private async Task onEventOver()
    {
        (saved.completed, context.isAvailable) = (true, false);
        context.disconnectFromEvent();
        // The status is requested only after the opening has been sent; if sending throws, that
        // request is not made.
        await opening.send();
        await _eventsStatusRequester.requestAsync();
    }
}
