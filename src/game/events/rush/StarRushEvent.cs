using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Rush.Flows;

namespace Velmora.Game.Events.Rush;

/// <summary>The star rush among the live events.</summary>
public sealed class StarRushEvent : LiveEvent
{
    [InjectFromServiceLocator] private readonly IStarRushDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IStarRushDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IStarRushExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;
    [InjectFromServiceLocator] private readonly IEventsStatusRequester _eventsStatusRequester = null!;

    public override GameEventType type => GameEventType.StarRush;

    public override bool isInPlay => data.available;

    /// <summary>A race that was lost takes no more stars.</summary>
    public override bool involvesPlayer => data is { joined: true, complete: false } && (!data.finished || data.hasReward());

    public override bool hasRewardWaiting => _flows.create<StarRushRewardFlowCondition>().isActive();

    public override bool isNextWinMilestone => data is { joined: true, finished: false } && data.currentStars + 1 == data.maxStars;

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    private StarRushData data => _dataHolder.getData();

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    /// <summary>Who has picked the race and not begun it yet sees its time on the icon too.</summary>
    public override bool wantsRefresh(EventData status) => status.activated;

    public override Task refreshAsync() => _requester.requestStatusAsync();

    /// <summary>An edition that is closed has nothing more to tell.</summary>
    public override bool wantsReports(EventData status) => !status.completed;

    public override Task reportAsync(EventsDataUpdater.RequestType request) =>
        _requester.requestAsync(request.asStarRushQuestEventType(), 0);

    public override bool isIconOn(EventData status) => base.isIconOn(status) && !data.complete;

    public override IEventFlow createStartFlow() => _flows.create<StarRushJoinFlow>();

    public override async Task resetAsync()
    {
        await _requester.resetAsync();
        await _eventsStatusRequester.requestAsync();
    }

    public override BaseEventDebugContext createTesterScreen() => new StarRushEventDebugContext();
}
