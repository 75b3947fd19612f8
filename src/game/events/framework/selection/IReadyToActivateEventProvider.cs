using Velmora.Game.Events.Framework.Status;

namespace Velmora.Game.Events.Framework.Selection;

/// <summary>Sorts the events that can be picked by how they stand. The events of clubs are not among them.</summary>
public interface IReadyToActivateEventProvider
{
    event Action onEventsStatusChanged;

    IEnumerable<GameEventType> getEventsAvailableToActivate();

    IEnumerable<GameEventType> getActivatedEvents();

    IEnumerable<(GameEventType type, int timeToNextEvent)> getNextAvailableEvents();

    IEnumerable<GameEventType> getAccomplishedActiveEvents();

    IEnumerable<EventData> getEvents();
}
