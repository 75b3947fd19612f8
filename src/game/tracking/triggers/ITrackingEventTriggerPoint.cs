namespace Velmora.Game.Tracking.Triggers;

/// <summary>Watches for one moment of the player's progress.</summary>
public interface ITrackingEventTriggerPoint
{
    /// <summary>Raised at that moment, with what there is to tell of it.</summary>
    event Action<object?> onComplete;
}
