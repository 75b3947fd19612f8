/*
 * Presents the bounty to the code that treats all live events alike. Its answers about play,
 * progress and rewards are worked out from the holder at each call, so nothing is stored here that
 * could grow old. Refreshing and reporting go through the requester, and the new state comes back
 * by way of the holder, whose changes watchData passes on.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Birdie.Flows;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Birdie;

/// <summary>The birdie bounty among the live events.</summary>
public sealed class BirdieBountyEvent(Func<EventReseter> createReseter) : LiveEvent
{
    [InjectFromServiceLocator] private readonly IBirdieBountyDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IBirdieBountyExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    public override GameEventType type => GameEventType.BirdieBounty;

    public override bool isInPlay => data.available;

    /// <summary>No win counts between the claim and the next streak.</summary>
    public override bool showsProgress => !data.claimed;

    public override bool hasRewardWaiting => data.isRewardWaiting;

    /// <summary>
    /// With a streak of 5 this is true at 4 wins, and only while the event is available.
    /// </summary>
    public override bool isNextWinMilestone => data is { available: true, winsCount: BirdieBountyData.maxWinInARow - 1 };

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private BirdieBountyData data => _dataHolder.getData();

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    /// <summary>
    /// A refresh is a report that counts no win or loss, so both share one path.
    /// </summary>
    public override Task refreshAsync() => reportAsync(EventsDataUpdater.RequestType.STATUS);

    public override Task reportAsync(EventsDataUpdater.RequestType request) => _requester.requestAsync(request.asBirdieBountyEventType());

    public override IEventFlow createStartFlow() => _flows.create<BirdieBountyMilestoneIntroFlow>();

    /// <summary>
    /// The factory is called for each reset, so every reset works with a reseter of its own.
    /// </summary>
    public override Task resetAsync() => createReseter().resetAsync();

    public override BaseEventDebugContext createTesterScreen() => new BirdFeederDebugContext();
}
