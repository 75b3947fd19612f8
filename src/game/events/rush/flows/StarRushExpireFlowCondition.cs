using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Rush.Flows;

/// <summary>Whether the time of a race is up that the player has joined and not closed.</summary>
public sealed class StarRushExpireFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IStarRushExpirationMonitor _monitor = null!;
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    public bool isActive() => _monitor.isExpired()
        && _eventsDataHolder.getEventData(GameEventType.StarRush) is { available: true, joined: true, completed: false };
}
