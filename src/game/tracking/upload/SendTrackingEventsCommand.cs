using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Velmora.Game.Tracking.Upload;

/// <summary>A pack of the queue, over the tracking socket.</summary>
public sealed class SendTrackingEventsCommand(List<JObject> events, DeviceInfoData deviceInfo) : EventsCommand(name, events, deviceInfo)
{
    public const string name = "sendTrackingEvents";

    /// <summary>Writes the events on a worker. A pack that can't be written goes empty, or it would block the queue for ever.</summary>
    public static async Task<SendTrackingEventsCommand> CreateAsync(IReadOnlyList<TrackingEvent> events, DeviceInfoData deviceInfo)
    {
        try
        {
            var written = await World.current.loop.onWorker(() => toJson(events));
            await Delay.frame();
            return new SendTrackingEventsCommand(written, deviceInfo);
        }
        catch (JsonException error)
        {
            Log.exception(error, name);
            return new SendTrackingEventsCommand([], deviceInfo);
        }
    }
}
