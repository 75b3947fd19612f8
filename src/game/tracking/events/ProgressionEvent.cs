using Velmora.Game.Tracking.Triggers;

namespace Velmora.Game.Tracking.Events;

/// <summary>A new player has passed one of the marks of their first hours.</summary>
public sealed class ProgressionEvent(int sessionId, ProgressionTriggerpoints triggerpoint)
    : TrackingEvent(TrackingEventType.PROGRESSION, sessionId)
{
    public ProgressionTriggerpoints triggerpoint = triggerpoint;
}
