using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Cup.Flows;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;

namespace Velmora.Game.Events.Cup;

/// <summary>The designers cup among the live events.</summary>
public sealed class DesignersCupEvent(Func<EventReseter> createReseter) : LiveEvent
{
    [InjectFromServiceLocator] private readonly IDesignersCupDataHolder _dataHolder = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly IDesignersCupExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    public override GameEventType type => GameEventType.DesignersCup;

    public override bool isInPlay => _dataHolder.getData() is { available: true, eventIsOver: false };

    public override bool hasRewardWaiting => _dataHolder.getData().hasReward;

    public override IEventExpirationMonitor expirationMonitor => _monitor;

    public override void watchData(Action onChanged) => _dataHolder.onDataChanged += _ => onChanged();

    public override Task refreshAsync() => reportAsync(EventsDataUpdater.RequestType.STATUS);

    /// <summary>An edition that is closed has nothing more to tell.</summary>
    public override bool wantsReports(EventData status) => !status.completed;

    public override Task reportAsync(EventsDataUpdater.RequestType request) => _requester.requestAsync(request.asDesignersCupEventType());

    public override IEventFlow createStartFlow() => _flows.create<DesignersCupMilestoneIntroFlow>();

    public override Task resetAsync() => createReseter().resetAsync();

    public override BaseEventDebugContext createTesterScreen() => new DesignersCupDebugContext();
}
