using Newtonsoft.Json.Linq;
using Velmora.Server.Store;

namespace Velmora.Server.Commands.Rooms;

/// <summary>The stars that players have given to rooms. No command writes them: they come in with the analytics.</summary>
public sealed class RoomRatings(Database database)
{
    private const int MOST_STARS = 5;

    /// <summary>Keeps a player's latest rating of a room; one that no popup can give is dropped.</summary>
    public void record(string playerId, int roomId, float rating)
    {
        if (rating is >= 1 and <= MOST_STARS)
            database.run("""
                INSERT INTO room_rating (player_id, room_id, rating) VALUES (@0, @1, @2) ON CONFLICT DO UPDATE SET rating = excluded.rating
                """, playerId, roomId, (int)rating);
    }

    public JObject ofPlayer(string playerId) =>
        list(database.query("SELECT room_id, rating FROM room_rating WHERE player_id = @0 ORDER BY room_id", playerId),
            static row => row.number("rating"));

    public JObject ofAll() =>
        list(database.query("SELECT * FROM room_score WHERE players > 0 ORDER BY room_id"),
            static row => (float)row.number("stars") / row.number("players"));

    private static JObject list(List<Row> rows, Func<Row, JToken> ratingOf) =>
        new()
        {
            ["rooms"] = new JArray(rows.Select(row => new JObject { ["roomId"] = row.number("room_id"), ["rating"] = ratingOf(row) }))
        };
}
