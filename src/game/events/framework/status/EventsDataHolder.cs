namespace Velmora.Game.Events.Framework.Status;

/// <inheritdoc cref="IEventsDataHolder"/>
public sealed class EventsDataHolder : IEventsDataHolder, IEventsDataSetter
{
    private List<EventData> _events = [];
    private double _receivedAt;

    public event Action? onDataChanged;

    public EventData getEventData(GameEventType type) =>
        _events.Find(one => one.eventType == type)?.after((int)Math.Round(World.current.clock.passedTime - _receivedAt)) ?? EventData.createEmpty(type);

    public void setData(IEnumerable<EventData> events)
    {
        (_events, _receivedAt) = ([.. events], World.current.clock.passedTime);
        onDataChanged?.Invoke();
    }
}
