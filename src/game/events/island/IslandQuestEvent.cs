using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework;
using Velmora.Game.Events.Framework.Moments;
using Velmora.Game.Events.Framework.Status;
using Velmora.Game.Events.Framework.Testers;
using Velmora.Game.Events.Framework.Timers;
using Velmora.Game.Events.Island.Flows;

namespace Velmora.Game.Events.Island;

/// <summary>The island quest among the live events.</summary>
public sealed class IslandQuestEvent(IslandQuestExpirationMonitor monitor, Func<EventReseter> createReseter) : LiveEvent
{
    [InjectFromServiceLocator] private readonly IslandQuestDataHolder _holder = null!;
    [InjectFromServiceLocator] private readonly IIslandQuestDataRequester _requester = null!;
    [InjectFromServiceLocator] private readonly EventFlowCatalogue _flows = null!;

    public override GameEventType type => GameEventType.IslandQuest;

    public override bool isInPlay => data.isActive();

    public override bool involvesPlayer => data.joined && !data.isPlayerLost();

    public override bool hasRewardWaiting => data is { joined: true, complete: false } && data.isPlayerWin();

    public override bool isNextWinMilestone => data.isUnderWay() && data.platform + 1 == IslandQuestData.MAX_PLATFORMS;

    public override IEventExpirationMonitor expirationMonitor => monitor;

    private IslandQuestData data => _holder.getData();

    public override void watchData(Action onChanged) => _holder.onDataChanged += _ => onChanged();

    /// <summary>Between two quests the player has not joined, and still wants to know how long they wait.</summary>
    public override bool wantsRefresh(EventData status) => true;

    public override Task refreshAsync() => reportAsync(EventsDataUpdater.RequestType.STATUS);

    public override Task reportAsync(EventsDataUpdater.RequestType request) => _requester.requestAsync(request.asIslandQuestEventType());

    /// <summary>After a quest it says when the next one begins. With none to wait for, it would have no answer to a press.</summary>
    public override bool isIconOn(EventData status) => status is { available: true, activated: true }
        && !(status.completed && data is { available: true, timeToNextEvent: 0 });

    public override IEventFlow createStartFlow() => _flows.create<IslandQuestJoinFlow>();

    public override Task resetAsync() => createReseter().resetAsync();

    public override BaseEventDebugContext createTesterScreen() => new IslandQuestDebugContext();
}
