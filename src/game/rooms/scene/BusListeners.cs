namespace Velmora.Game.Rooms.Scene;

/// <summary>Listeners on the event bus that come and go together.</summary>
internal sealed class BusListeners
{
    private readonly List<Action> _removals = [];

    public void add(string name, Action listener)
    {
        var events = RoomServices.events;
        events.addListener(name, listener);
        _removals.Add(() => events.removeListener(name, listener));
    }

    public void add(string name, Action<object?> listener)
    {
        var events = RoomServices.events;
        events.addListener(name, listener);
        _removals.Add(() => events.removeListener(name, listener));
    }

    public void answer(string name, Func<object?> listener)
    {
        var events = RoomServices.events;
        events.addListener(name, listener);
        _removals.Add(() => events.removeListener(name, listener));
    }

    public void removeAll()
    {
        _removals.ForEach(remove => remove());
        _removals.Clear();
    }
}
