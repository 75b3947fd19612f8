namespace Velmora.Game.Events.Framework.Status;

/// <summary>The one source of every event's flags.</summary>
public interface IEventsDataHolder
{
    event Action onDataChanged;

    /// <summary>As it stands now; an empty record for an event that the server did not list.</summary>
    EventData getEventData(GameEventType type);
}
