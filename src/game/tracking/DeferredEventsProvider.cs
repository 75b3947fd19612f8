/*
 * Keeps at most one event per type in a dictionary and moves the whole dictionary to and from one
 * file. Changes stay in memory until save(), and load() replaces whatever is in memory.
 */
namespace Velmora.Game.Tracking;

/// <inheritdoc cref="IDeferredEventsProvider"/>
public sealed class DeferredEventsProvider(string fileName) : IDeferredEventsProvider
{
    private readonly TrackingFile _file = new(fileName, nameof(DeferredEventsProvider));
    private Dictionary<TrackingEventType, TrackingEvent?> _trackingEvents = [];

    public bool hasEvent(TrackingEventType type) => _trackingEvents.GetValueOrDefault(type) != null;

    public void serializeEvent(TrackingEventType type, TrackingEvent trackingEvent) => _trackingEvents[type] = trackingEvent;

    /// <summary>
    /// Throws for a missing type and for a stored null alike, so ask hasEvent first.
    /// </summary>
    public TrackingEvent deserializeEvent(TrackingEventType type) =>
        _trackingEvents[type] ?? throw new KeyNotFoundException(type.ToString());

    public void removeEvent(TrackingEventType type) => _trackingEvents.Remove(type);

    public void save()
    {
        // An empty dictionary is written only over an existing file; otherwise removed events
        // would return with the next load().
        if (_trackingEvents.Count > 0 || File.Exists(_file.path))
            _file.write(_trackingEvents);
    }

    public void load() => _trackingEvents = _file.read<Dictionary<TrackingEventType, TrackingEvent?>>() ?? [];
}
