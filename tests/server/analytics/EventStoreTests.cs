using Newtonsoft.Json.Linq;
using Velmora.Game.Tracking;
using Velmora.Server.Analytics;
using Velmora.Server.Commands.Rooms;
using Velmora.Server.Store;
using Xunit;

namespace Velmora.Tests.Server.Analytics;

public sealed class EventStoreTests
{
    [Fact]
    public void itKeepsTheNewestEventsOnceAndDropsWhatIsNone()
    {
        using var database = new Database(null);
        var store = new EventStore(database);
        var (early, late) = (rating(2), rating(5));
        var nonsense = JArray.Parse($$"""[1, null, {}, {"type":31,"guid":"x"}, {"type":"31","guid":"{{Guid.NewGuid()}}"}, {"type":31,"guid":"{{Guid.NewGuid()}}","long":"{{new string('x', 20_000)}}"}]""");

        store.add("ann", [early, late, .. nonsense], 0);
        store.add("ann", [early], 0);
        store.add("bob", [rating(900)], 0);
        Assert.Equal(3, store.read(TrackingEventType.ROOM_RATE).Count);
        Assert.Equal(5, (int)new RoomRatings(database).ofAll()["rooms"]![0]!["rating"]!);

        // A game sends fewer.
        store.add("eve", [.. Enumerable.Range(0, 600).Select(static _ => rating(3))], 0);
        Assert.Equal(503, store.read(TrackingEventType.ROOM_RATE).Count);

        database.run("DELETE FROM tracking_event WHERE device_id = 'eve'");
        database.run("INSERT INTO tracking_event (id, device_id, guid, type, received_at, body) VALUES (@0, 'bob', 'g', 0, 0, '{}')",
            EventStore.CAPACITY);
        store.add("bob", [rating(1)], 0);
        Assert.Equal([5, 900, 1], store.read(TrackingEventType.ROOM_RATE).Select(static kept => (int)kept["rating"]!));
    }

    private static JObject rating(int stars) =>
        new() { ["type"] = 31, ["guid"] = Guid.NewGuid().ToString(), ["roomId"] = 2, ["rating"] = stars };
}
