namespace Velmora.Game.Tracking.Events;

/// <summary>The shop was open, for so many seconds.</summary>
public sealed class VisitShopEvent(int sessionId, VisitShopEventData data) : TrackingEvent(TrackingEventType.VISIT_AOO_EVENT, sessionId)
{
    public string? scene = data.scene;
    public int duration = data.duration;
}
