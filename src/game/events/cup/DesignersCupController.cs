using Velmora.Game.Account.Progress;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Registry;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Events.Cup.Screens;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Match3.Engine;
using ActionType = Velmora.Game.Events.Cup.GetDesignersCupEventCommand.ActionType;

namespace Velmora.Game.Events.Cup;

/// <inheritdoc/>
public sealed class DesignersCupController(DesignersCupContext context) : IDesignersCupController
{
    [InjectFromServiceLocator] private readonly IUniversalRewardPopupController _rewardPopup = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataSetter _dataSetter = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupRewardClaimer _claimer = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] private readonly IEventManager _eventManager = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;
    [InjectFromServiceLocator] private readonly EventBoards _boards = null!;

    private Task _claiming = Task.CompletedTask;

    private DesignersCupData data => _dataHolder.getData();

    private DesignersCupSaveData saved => _playerPersistenceManager.player.designersCup;

    public bool isIntroShown() => saved.isIntroShown(data.id);

    public async Task performIntroFlow()
    {
        await _requester.requestAsync(ActionType.Status).patiently();
        saved.introShown(data.id);
        _playerPersistenceManager.saveSoon();
        var popup = context.showJoinPopup();
        _eventsStatusRequester.requestAsync().forget();
        await popup.closed();
    }

    public async Task performRewardCollectionFlow()
    {
        context.setAppearAfterWinPopupTrigger();
        await showLeaderboard();
        EventsHub.find()?.appearEventIcon(GameEventType.DesignersCup);
    }

    public Task performLoseFlow() => showLeaderboard();

    public Task performAutocompleteFlow() => disableAfter(_claimer.claim(), data.id).patiently();

    [OnFieldsInjected]
    private void onInitialized()
    {
        context.onClaimReward += finishEventIfEnded;
        context.onFinishEventIfEnded += finishEventIfEnded;
        context.onPressIcon += () => _boards.openIfFree(GameEventType.DesignersCup, onPressIcon);
        _eventManager.addListener(GameSceneEvents.LevelStarted, _requester.setCurrentLevelComplexity);
        _expirationMonitor.onExpired += requestData;
    }

    private void requestData()
    {
        if (_eventsDataHolder.getEventData(GameEventType.DesignersCup).joined)
            _requester.request(ActionType.Status, static _ => { });
    }

    private Task onPressIcon() => data is { available: true, eventIsOver: true, completed: false } || isIntroShown() && data.available
        ? showLeaderboard()
        : performIntroFlow();

    /// <summary>Leaving a cup that is over claims it, which belongs to the same step.</summary>
    private async Task showLeaderboard()
    {
        await context.showPopupWithLeaderboardState().closed();
        await _claiming;
    }

    private void finishEventIfEnded()
    {
        if (data is { available: true, eventIsOver: true } && _claiming.IsCompleted)
            (_claiming = _stage.play(claimAsync)).forget();
    }

    /// <summary>A claim that takes too long goes on by itself, and is paid without a gift being shown.</summary>
    private async Task claimAsync()
    {
        var (claim, cupId) = (_claimer.claim(), data.id);
        if (await claim.patiently(0) is > 0 and var rewardId)
            await _rewardPopup.setHeader("designersClubReward").setEventType(IUniversalRewardPopupController.EventsType.DesignersCup)
                .setRewardType(UniversalRewardRewardType.REWARD_BOX_PURPLE).setPopupToHide(context.closePopup).showAsGift(rewardId);
        await context.closePopup().closed();
        if (!claim.IsFaulted)
            disableAfter(claim, cupId).forget();
    }

    /// <summary>A claim that took long may find the next cup held.</summary>
    private async Task disableAfter(Task claim, int cupId)
    {
        await claim;
        if (data.id == cupId)
            _dataSetter.setData(DesignersCupData.Empty);
    }
}
