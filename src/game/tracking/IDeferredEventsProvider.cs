namespace Velmora.Game.Tracking;

/// <summary>Events that count only if the game ends before it comes to report them in the usual way; one of each type.</summary>
public interface IDeferredEventsProvider
{
    bool hasEvent(TrackingEventType type);

    /// <summary>Keeps an event in place of an earlier one of that type.</summary>
    void serializeEvent(TrackingEventType type, TrackingEvent trackingEvent);

    /// <summary>The event of that type; an error when there is none.</summary>
    TrackingEvent deserializeEvent(TrackingEventType type);

    void removeEvent(TrackingEventType type);

    void save();

    void load();
}
