using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Flows;

namespace Velmora.Game.Events.Framework.Progression;

/// <summary>Whether a won level has brought the player something in any event.</summary>
public sealed class EventsProgressFlowCondition : IEventFlowCondition
{
    [InjectFromServiceLocator] private readonly IEventsProgressionAvailabilityProvider _eventsProgressionAvailabilityProvider = null!;
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;

    public bool isActive() =>
        _events.all.Any(one => _eventsProgressionAvailabilityProvider.isEventAvailable(one.type) && one.involvesPlayer
            && one.showsProgress);
}
