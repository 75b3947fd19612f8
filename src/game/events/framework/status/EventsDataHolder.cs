namespace Velmora.Game.Events.Framework.Status;

/// <inheritdoc cref="IEventsDataHolder"/>
public sealed class EventsDataHolder : IEventsDataHolder, IEventsDataSetter
{
    private List<EventData> _events = [];

    public event Action? onDataChanged;

    public EventData getEventData(GameEventType type) => _events.Find(one => one.eventType == type) ?? EventData.createEmpty(type);

    public void setData(IEnumerable<EventData> events)
    {
        _events = [.. events];
        onDataChanged?.Invoke();
    }
}
