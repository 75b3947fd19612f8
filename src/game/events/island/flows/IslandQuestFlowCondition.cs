using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Island.Flows;

/// <summary>What the conditions of the quest's flows look at.</summary>
public abstract class IslandQuestFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] protected readonly IslandQuestDataHolder _holder = null!;
    [InjectFromServiceLocator] protected readonly IEventsDataHolder _eventsDataHolder = null!;

    protected IslandQuestData data => _holder.getData();

    protected EventData status => _eventsDataHolder.getEventData(GameEventType.IslandQuest);

    /// <summary>Whether the player is on a quest whose end the server has not been told of.</summary>
    protected bool isOpen => data is { joined: true, complete: false };

    public abstract bool isActive();
}
