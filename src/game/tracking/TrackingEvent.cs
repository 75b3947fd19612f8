namespace Velmora.Game.Tracking;

/// <summary>One event on its way to analytics.</summary>
public abstract class TrackingEvent
{
    /// <summary>Tells this event from every other.</summary>
    public Guid guid = Guid.NewGuid();
}
