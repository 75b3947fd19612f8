namespace Velmora.Game.Events.Framework.Timers;

/// <summary>Tells when an event's time is up.</summary>
public interface IEventExpirationMonitor
{
    event Action onExpired;

    /// <summary>Also true while nothing is known of the event.</summary>
    bool isExpired();
}
