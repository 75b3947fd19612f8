/*
 * Runs the bounty's popup: its intro, its progress page, the reward after a full streak and the
 * restart once the bonus is over. The context raises the player's actions as events, and the
 * constructor ties each to a method here. Those methods ask the server through the requester,
 * whose reply is in the holder by the time the await ends, so data read after an await is new.
 * Popups are opened through one method, which also reports their closing to the conflict resolver.
 * The close button is locked while the win streak plays and released afterwards.
 */
using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Screens;
using Velmora.Game.Events.Conflicts;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Hub;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Ui.Popups;
using ActionType = Velmora.Game.Events.Birdie.GetBirdieBountyCommand.ActionType;

namespace Velmora.Game.Events.Birdie;

/// <inheritdoc/>
public sealed class BirdieBountyController : IBirdieBountyController
{
    private readonly BirdieBountyContext _context;
    private readonly Func<IPopupManager> _getPopupManager;

    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IFeatureStatusProvider _featureStatusProvider = null!;
    [InjectFromServiceLocator] private readonly IEventFlowConflictResolver _conflictResolver = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyExpirationMonitor _expirationMonitor = null!;
    [InjectFromServiceLocator] private readonly IPlayerPersistenceManager _playerPersistenceManager = null!;
    [InjectFromServiceLocator] private readonly EventStage _stage = null!;

    public BirdieBountyController(BirdieBountyContext context, Func<IPopupManager> getPopupManager)
    {
        (_context, _getPopupManager) = (context, getPopupManager);
        // The handlers touch injected fields only when they run, since those fields are not yet
        // set in the constructor. The asynchronous ones are not awaited, so the context goes on at
        // once.
        context.onOpenEvent += () => showEarlyBirdPopup().forget();
        context.onOpenManuallyEvent += () => _stage.playIfFree(openManually);
        context.onJoinedEvent += () => showEarlyBirdPopup().forget();
        context.onRestartEvent += () => restartEventAsync().forget();
        context.onClaim += () => claim().forget();
        context.onComplete += () => runAction(ActionType.Complete).forget();
        context.onRewardExpired += () => runAction(ActionType.Status).forget();
    }

    public bool isAvailable => data.available;

    private BirdieBountyData data => _dataHolder.getData();

    private BirdieBountyPersistenceData saved => _playerPersistenceManager.player.birdieBountyData;

    /// <summary>
    /// Null when there is no popup, when it is off the scene or when it is already hiding, so
    /// callers do not animate one that is going away.
    /// </summary>
    private EarlyBirdPopup? openPopup =>
        _getPopupManager().getPopup<EarlyBirdPopup>(false) is { IsActiveOnScene: true, isHidingNow: false } popup ? popup : null;

    public bool isIntroShown() => saved.isIntroShown(data.id);

    /// <summary>
    /// Needs both sides to agree: the last reply must show a claimed reward with seconds left, and
    /// the context must not have seen it run out since.
    /// </summary>
    public bool isBonusAvailable() => data.isRewardActive() && !_context.isBonusExpired;

    public bool hasRewardExpired() => data.isBonusExpired();

    public Task<BirdieBountyData> runAction(ActionType actionType) => _requester.requestAsync(actionType);

    /// <summary>
    /// Ends with the popup's animation, not with its closing, and at once if no popup could be
    /// shown.
    /// </summary>
    public Task showPopup(BirdieBountyState state) => open(state)?.playAnimation() ?? Task.CompletedTask;

    public Task showEarlyBirdPopup() => showPopup(BirdieBountyState.Progress);

    public async Task performIntroFlow()
    {
        // Not awaited, so the intro opens without waiting for the server. The intro is marked as
        // seen under the id in the reply, as the held state may be of an earlier edition.
        _requester.request(ActionType.Status, reply =>
        {
            saved.introShown(reply.id);
            _playerPersistenceManager.saveSoon();
            _eventsStatusRequester.requestAsync().forget();
        });
        _context.closeButtonActive = _context.leadsToLevel = true;
        await open(BirdieBountyState.Intro).closed();
    }

    public async Task showWinStreak()
    {
        _context.closeButtonActive = _context.leadsToLevel = false;
        try
        {
            // These two calls come before the popup opens, so that the panel is already inactive
            // when presentReward plays its way to the active state.
            _context.setAppearAfterWinPopupTrigger();
            _context.switchPanelToInactiveState();
            await showEarlyBirdPopup();
            await presentReward();
        }
        finally
        {
            // Released even if the animation throws; otherwise the player would be left with a
            // popup that has no close button, and the wait below depends on its closing.
            _context.closeButtonActive = true;
        }
        await _getPopupManager().getPopup<EarlyBirdPopup>(false).closed();
        EventsHub.find()?.appearEventIcon(GameEventType.BirdieBounty);
    }

    /// <summary>A popup that the player has closed while the server was asked stays closed.</summary>
    public async Task restartEventAsync()
    {
        // Read before the request, to tell a popup closed during the wait from one that was not
        // open at all. In the second case the method goes on and opens it.
        var wasOpen = openPopup != null;
        await runAction(ActionType.Restart).patiently();
        if (wasOpen && openPopup == null)
            return;
        _context.updateBonusRewardState();
        await showEarlyBirdPopup();
    }

    /// <summary>
    /// Runs once the injected fields are set, which the subscriptions below need; the constructor
    /// would be too early.
    /// </summary>
    [OnFieldsInjected]
    private void onInitialized()
    {
        _expirationMonitor.onExpired += () => learnOfTheEnd().forget();
        _featureStatusProvider.addListener(GameFeatures.BIRDIE_BOUNTY, isUnlocked =>
        {
            if (!isUnlocked)
                _context.setEarlyBirdData(BirdieBountyData.Empty);
        });
    }

    /// <summary>It is the events status that takes the icon away.</summary>
    private async Task learnOfTheEnd()
    {
        // Awaited first, so the holder has the bounty's latest state before the events status is
        // checked against it.
        await runAction(ActionType.Status);
        await _eventsStatusRequester.requestAsync();
    }

    /// <summary>
    /// Gives null if the context shows no popup, in which case nothing is reported to the conflict
    /// resolver. The saved record is passed on so that the popup can start from the positions noted
    /// there.
    /// </summary>
    private EarlyBirdPopup? open(BirdieBountyState state)
    {
        var popup = _context.showPopup(state);
        popup?.waitPopupClosing(() => _conflictResolver.flowEnded(EventFlowTypes.EarlyBirdEventStart));
        popup?.initialize(saved, data.id);
        return popup;
    }

    /// <summary>
    /// An unseen intro takes the place of the progress page. Otherwise the state decides: claimed
    /// with 600 seconds left shows the reward panel beside the animation, claimed with 0 left
    /// restarts the event, and unclaimed only animates. These run unawaited, because the method has
    /// to end when the popup closes and not when they do.
    /// </summary>
    private async Task openManually()
    {
        _context.closeButtonActive = _context.leadsToLevel = true;
        _context.updateBonusRewardState();
        if (!isIntroShown())
        {
            await performIntroFlow();
            return;
        }
        if (open(BirdieBountyState.Progress) is not { } popup)
            return;
        if (data.isRewardActive())
            popup.showRewardPanel().forget();
        (hasRewardExpired() ? restartEventAsync() : popup.playAnimation()).forget();
        await popup.closed();
    }

    private async Task claim()
    {
        // Kept from before the request, because the reply replaces the held state. The panel is
        // shown only if this claim turned a waiting reward into an active one, so a repeated claim
        // does not show it again.
        var wasWaiting = data.isRewardWaiting;
        await runAction(ActionType.Claim);
        if (wasWaiting && data.isRewardActive() && openPopup is { } popup)
            await popup.showRewardPanel();
    }

    /// <summary>A claim that has failed promises no birds: the popup offers it again.</summary>
    private async Task presentReward()
    {
        _context.getBirdieBountyBonusPanelContext()?.playTransitionToActiveState();
        if (openPopup is not { } popup)
            return;
        await popup.showBountyUnlockedPanel();
        // Looked up after the unlocked panel has ended, so a claim answered in the meantime
        // counts.
        if (data.claimed)
            await popup.showRewardPanel();
    }
}
