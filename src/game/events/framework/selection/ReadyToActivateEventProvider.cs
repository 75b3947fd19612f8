using Velmora.Game.Core.Registry;
using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework.Selection;

/// <inheritdoc/>
public sealed class ReadyToActivateEventProvider : IReadyToActivateEventProvider
{
    [InjectFromServiceLocator] private readonly IEventsDataHolder _eventsDataHolder = null!;

    public event Action onEventsStatusChanged
    {
        add => _eventsDataHolder.onDataChanged += value;
        remove => _eventsDataHolder.onDataChanged -= value;
    }

    public IEnumerable<GameEventType> getEventsAvailableToActivate() =>
        typesOf(static one => one is { available: true, activated: false, completed: false });

    public IEnumerable<GameEventType> getActivatedEvents() =>
        typesOf(static one => one.activated && (!one.completed || one.eventType == GameEventType.IslandQuest));

    public IEnumerable<(GameEventType type, int timeToNextEvent)> getNextAvailableEvents() =>
        getEvents().Where(static one => one.timeToNextEvent != 0).Select(static one => (one.eventType, one.timeToNextEvent));

    public IEnumerable<GameEventType> getAccomplishedActiveEvents() => typesOf(static one => one is { available: true, completed: true });

    public IEnumerable<EventData> getEvents() =>
        LiveEvents.profiles.Where(static one => !one.isOfClubs).Select(one => _eventsDataHolder.getEventData(one.type));

    private IEnumerable<GameEventType> typesOf(Func<EventData, bool> fits) => getEvents().Where(fits).Select(static one => one.eventType);
}
