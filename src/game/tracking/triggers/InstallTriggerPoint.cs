namespace Velmora.Game.Tracking.Triggers;

/// <summary>The first start of an installation.</summary>
public sealed class InstallTriggerPoint : TrackingEventTriggerPoint
{
    public void onTrackingInitializedAndGeoDataReceived() => fireOnce("InstallTriggerPointKey");
}
