namespace Velmora.Game.Events.Framework.Timers;

/// <summary>Tells when an event's time is up.</summary>
public interface IEventExpirationMonitor
{
    event Action onExpired;

    /// <summary>Also true while nothing is known of the event.</summary>
    bool isExpired();

    /// <summary>What is left now. A record that is changed and held again needs it in place of the seconds that it came with.</summary>
    int remainingSeconds { get; }
}
