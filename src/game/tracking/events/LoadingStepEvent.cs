namespace Velmora.Game.Tracking.Events;

/// <summary>The loading has come one step further, or something has gone wrong in it.</summary>
public sealed class LoadingStepEvent(int sessionId, LoadingStepEventData data) : TrackingEvent(TrackingEventType.LOADING_STEP, sessionId)
{
    public string? step = data.step, details = data.details, scene = data.scene;
}
