namespace Velmora.Game.Tracking;

/// <summary>The events that the tracking server has not confirmed yet, oldest first, and the file in which they outlive the game.</summary>
public sealed class EventQueue
{
    /// <summary>Without a server the oldest events give way beyond this many.</summary>
    public const int CAPACITY = 2000;

    /// <summary>While the server takes a pack in, nobody else is answered.</summary>
    public const int LARGEST_PACK = 500;

    private const float SECONDS_BEFORE_WRITING = 1;

    private readonly TrackingFile _file = new("TrackingEvents.json", nameof(TrackingSystem));
    private readonly OrderedDictionary<Guid, TrackingEvent> _eventsToSend = [];
    private bool _isFileEmpty = true;
    private bool _isWritePlanned;

    public int count => _eventsToSend.Count;

    public IEnumerable<TrackingEvent> events => _eventsToSend.Values;

    public void load()
    {
        _eventsToSend.Clear();
        foreach (var stored in _file.read<List<TrackingEvent?>>() ?? [])
            if (stored != null)
                put(stored);
        _isFileEmpty = count == 0;
    }

    public void add(TrackingEvent added)
    {
        put(added);
        saveSoon();
    }

    /// <summary>The oldest events, at least one; they stay queued.</summary>
    public List<TrackingEvent> getPack(int size) => [.. events.OrderBy(static queued => queued.date).Take(Math.Clamp(size, 1, LARGEST_PACK))];

    public void remove(IEnumerable<TrackingEvent> confirmed)
    {
        foreach (var sent in confirmed)
            _eventsToSend.Remove(sent.guid);
        saveSoon();
    }

    public void save() => _file.write(snapshot());

    private void put(TrackingEvent added)
    {
        _eventsToSend[added.guid] = added;
        if (count > CAPACITY)
            _eventsToSend.RemoveAt(0);
    }

    private List<TrackingEvent> snapshot()
    {
        _isFileEmpty = count == 0;
        return [.. events];
    }

    // What the server confirms within that moment never touches the disk.
    private void saveSoon()
    {
        if (_isWritePlanned)
            return;
        _isWritePlanned = true;
        World.current.delays.add(SECONDS_BEFORE_WRITING, true, () =>
        {
            _isWritePlanned = false;
            if (count > 0 || !_isFileEmpty)
                _file.writeAside(snapshot()).forget();
        });
    }
}
