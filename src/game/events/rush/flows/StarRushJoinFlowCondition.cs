using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Whether a race waits for the player to begin it.</summary>
public sealed class StarRushJoinFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    public bool isActive() =>
        _eventsDataHolder.getEventData(GameEventType.StarRush) is { available: true, joined: false, completed: false };
}
