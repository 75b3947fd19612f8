/*
 * Holds events as JSON objects beside the device description, for the commands that derive from
 * it, and defines the shape of the server's reply.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Tracking.Upload;

/// <summary>Carries events to the tracking server.</summary>
public abstract class EventsCommand(string commandName, List<JObject> events, DeviceInfoData deviceInfo) : BaseServerCommand(commandName)
{
    public readonly List<JObject> events = events;
    public readonly DeviceInfoData deviceInfo = deviceInfo;

    /// <summary>
    /// Writes and parses each event at once, so later changes to an event don't reach the command.
    /// </summary>
    protected static List<JObject> toJson(IEnumerable<TrackingEvent> events) =>
        [.. events.Select(static one => (JObject)JsonMapper.parse(JsonMapper.write(one)))];

    public sealed class Response : BaseResponse
    {
        /// <summary>
        /// May be null, so test it before reading the flag.
        /// </summary>
        public Data? data;

        public sealed class Data
        {
            /// <summary>Whether the server has no description of this device.</summary>
            public bool unknownDevice;
        }
    }
}
