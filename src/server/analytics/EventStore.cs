using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Tracking;
using Velmora.Server.Accounts;
using Velmora.Server.Commands.Rooms;
using Velmora.Server.Store;

namespace Velmora.Server.Analytics;

/// <summary>The events that games have reported, each once however often it was sent. The oldest give way.</summary>
public sealed class EventStore(Database database)
{
    public const int CAPACITY = 100_000;

    /// <summary>In characters. Only a report to the support, with its exceptions, may be longer than a usual event.</summary>
    private const int LONGEST_EVENT = 16_000, LONGEST_REPORT = 400_000;

    /// <summary>Keeps what is an event and drops the rest: refused, it would be sent again for ever.</summary>
    public void add(string deviceId, JArray events, int now)
    {
        foreach (var reported in events.OfType<JObject>().Take(EventQueue.LARGEST_PACK))
            add(deviceId, reported, now);
        database.run("DELETE FROM tracking_event WHERE id <= (SELECT MAX(id) FROM tracking_event) - @0", CAPACITY);
    }

    public bool knowsDevice(string deviceId) =>
        database.find("SELECT 1 AS found FROM tracking_device WHERE device_id = @0", deviceId) != null;

    /// <summary>The events of one type from all games, in the order of their arrival.</summary>
    public List<JObject> read(TrackingEventType type) =>
        [.. database.query("SELECT body FROM tracking_event WHERE type = @0 ORDER BY id", (int)type)
            .Select(static row => (JObject)JsonMapper.parse(row.text("body")!))];

    private void add(string deviceId, JObject reported, int now)
    {
        if (reported["type"] is not JValue { Value: long number and >= 0 and <= int.MaxValue }
            || reported["guid"] is not JValue { Value: string text } || !Guid.TryParse(text, out var guid))
            return;
        var (type, body) = ((TrackingEventType)number, JsonMapper.write(reported));
        if (body.Length > (type == TrackingEventType.CONTACT_US ? LONGEST_REPORT : LONGEST_EVENT))
            return;
        var isNew =
            database.run("INSERT OR IGNORE INTO tracking_event (device_id, guid, type, received_at, body) VALUES (@0, @1, @2, @3, @4)",
                deviceId, guid.ToString(), number, now, body) > 0;
        if (isNew && type == TrackingEventType.DEVICE_INFO)
            database.run("INSERT OR REPLACE INTO tracking_device (device_id, description) VALUES (@0, @1)", deviceId, body);
        else if (isNew && type == TrackingEventType.ROOM_RATE)
            rateRoom(deviceId, reported);
    }

    private void rateRoom(string deviceId, JObject reported)
    {
        if (reported["roomId"] is JValue { Value: long roomId and > 0 and <= int.MaxValue }
            && reported["rating"] is JValue { Value: long or double } rating)
            new RoomRatings(database).record(new AccountStore(database).findPlayer(deviceId), (int)roomId, (float)rating);
    }
}
