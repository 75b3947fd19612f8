namespace Velmora.Game.Tracking.Upload;

/// <summary>Events that must arrive although the tracking socket may be down, over HTTP.</summary>
public sealed class UploadEventsCommand(IEnumerable<TrackingEvent> events, DeviceInfoData deviceInfo)
    : EventsCommand(name, toJson(events), deviceInfo)
{
    public const string name = "uploadEvents";
}
