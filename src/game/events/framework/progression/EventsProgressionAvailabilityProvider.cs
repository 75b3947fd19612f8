using Velmora.Game.Core.Registry;

namespace Velmora.Game.Events.Framework.Progression;

/// <inheritdoc/>
public sealed class EventsProgressionAvailabilityProvider : IEventsProgressionAvailabilityProvider
{
    [InjectFromServiceLocator] private readonly LiveEvents _events = null!;

    public bool isEventAvailable(GameEventType eventType) => LiveEvents.findProfile(eventType) != null
        ? _events.unlocked.Any(one => one.type == eventType && one.isInPlay)
        : throw new ArgumentException($"unknown event type {eventType}");
}
