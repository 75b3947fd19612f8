using Velmora.Game.Net.Transport;

namespace Velmora.Game.Tracking;

/// <summary>One event on its way to analytics. Workers read it once it is queued, so it shares nothing with the game's state.</summary>
public abstract class TrackingEvent(TrackingEventType type, int sessionId) : ITrackingEvent
{
    public TrackingEventType type = type;
    public DateTimeOffset date = World.current.clock.localNow;
    public int sessionId = sessionId;

    /// <summary>Tells this event from every other.</summary>
    public Guid guid = Guid.NewGuid();

    public string commit = ApplicationVersion.commit;
    public string appVersion = ApplicationVersion.text;
    public string environment = "LIVE";
    public int packVersion;

    /// <summary>An event that has all its values from the start stays as it is.</summary>
    public virtual ITrackingEvent? FillEvent(ITrackingData? data, int index) => this;
}
