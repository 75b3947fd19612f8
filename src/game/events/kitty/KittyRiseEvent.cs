/*
 * Answers the live events' questions about the climb from the state in the holder and the
 * expiration monitor, and keeps no state of its own. Refreshes and reports go out through the
 * requester, whose result reaches the holder before the awaited call returns; reports are also
 * passed to the recorder for the later play-back.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Kitty.Flows;

namespace Velmora.Game.Events.Kitty;

/// <summary>The kitty rise among the live events.</summary>
public sealed class KittyRiseEvent(Func<EventReseter> createReseter) : LiveEvent
{
    [InjectFromServiceLocator] private readonly IKittyRiseDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IKittyRiseDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IKittyRiseExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly KittyRiseHistoryRecorder _recorder = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    public override GameEventType type => GameEventType.KittyRise;

    /// <summary>
    /// A climb that has ended stays in play while its gift is waiting, so that the gift can still
    /// be collected.
    /// </summary>
    public override bool isInPlay => data.available && (!hasEnded || data.hasReward());

    public override bool hasRewardWaiting => data.hasReward();

    /// <summary>
    /// With platforms of 3 and 5 levels the heights are 3 and 8, so this is true at a progression
    /// of 2 or 7.
    /// </summary>
    public override bool isNextWinMilestone => data.platforms.isPlatformReached(data.totalProgression + 1);

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private KittyRiseData data => _dataHolder.getData();

    private bool hasEnded => data.isCompleted || _monitor.isExpired();

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    /// <summary>The server closes a climb that has ended with this very request, and the events status has to hear of it.</summary>
    public override async Task refreshAsync()
    {
        // isInPlay reads the holder, already filled with this reply. A failed request returns
        // Empty, which isn't available, so the events status isn't asked for after an error.
        if ((await _requester.requestAsync(GetKittyRiseCommand.ActionType.Status)).available && !isInPlay)
            await _eventsStatusRequester.requestAsync();
    }

    /// <summary>
    /// A Status request joins the climb, so a player who hasn't joined must not be refreshed.
    /// </summary>
    public override bool wantsRefresh(EventData status) => status is { joined: true, completed: false };

    /// <summary>
    /// Unlike a refresh, a report doesn't need the climb to be joined.
    /// </summary>
    public override bool wantsReports(EventData status) => !status.completed;

    /// <summary>
    /// Request types other than a win or a loss are sent as Status.
    /// </summary>
    public override async Task reportAsync(EventsDataUpdater.RequestType request) =>
        _recorder.update(await _requester.requestAsync(request.asKittyRiseEventType()));

    public override IEventFlow createStartFlow() => _flows.create<KittyRiseIntroFlow>();

    public override Task resetAsync() => createReseter().resetAsync();

    public override BaseEventDebugContext createTesterScreen() => new KittyRiseDebugContext();
}
