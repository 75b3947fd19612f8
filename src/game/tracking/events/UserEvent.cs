namespace Velmora.Game.Tracking.Events;

/// <summary>The game makes none of these, but reads stored ones.</summary>
public sealed class UserEvent(int sessionId) : TrackingEvent(TrackingEventType.USER, sessionId)
{
    public override ITrackingEvent? FillEvent(ITrackingData? data, int index) => null;
}
