using Velmora.Server.Neighbours;

namespace Velmora.Server.Events;

/// <summary>The small group in which an entry competes. Neighbours take the seats that no player takes.</summary>
public sealed class Heat
{
    /// <summary>Nobody waits until somebody who joins and leaves without end has found one that they haven't been in.</summary>
    private const int HEATS_TRIED = 50;

    private readonly Entry _entry;

    private Heat(Entry entry, int id, int began, int levelsADay) =>
        (_entry, this.id, this.began, this.levelsADay) = (entry, id, began, levelsADay);

    /// <summary>Never used again; also the seed of all that its neighbours do.</summary>
    public int id { get; }

    public int began { get; }

    /// <summary>The pace of the player for whom it was made.</summary>
    public int levelsADay { get; }

    /// <summary>Whether a late report comes after another player has been told of a prize, which it could take from them.</summary>
    public bool isPrizeNamed => _entry.player.isLate && request.database.find(
        "SELECT 1 AS found FROM event_seat JOIN event_entry USING (player_id, heat_id) WHERE heat_id = @0 AND player_id != @1 AND reward_id != 0 LIMIT 1",
        id, request.playerId) != null;

    private CommandRequest request => _entry.player.request;

    /// <summary>
    /// Everybody in it, the best first; of two equal scores the one that was reached first. Neighbours play until the entry's
    /// present or its end, whichever is earlier.
    /// </summary>
    /// <param name="scoreOfWins">What a neighbour scores with so many won levels; without it, one for each.</param>
    /// <param name="mostWins">The wins after which a neighbour stops, in a race.</param>
    public List<Standing> standings(Func<int, int>? scoreOfWins = null, int mostWins = int.MaxValue)
    {
        _entry.save();
        var people = new People(request);
        var all = request.database
            .query($"""
                SELECT event_seat.*, {People.COLUMNS} FROM event_seat LEFT JOIN known_player USING (player_id)
                WHERE heat_id = @0 ORDER BY player_id
                """, id)
            .ConvertAll(row => new Standing(people.describe(row), row.text("player_id") == request.playerId, row.number("score"),
                row.number("scored_at"), Entry.readState(row), seed: 0));
        // A player who comes takes the seat of the weakest.
        all.AddRange(Neighbourhood.pick(id, _entry.plan.heatSize - all.Count)
            .Select((neighbour, rank) => play(people.introduce(neighbour), rank, scoreOfWins, mostWins)).ToList());
        return [.. all.OrderByDescending(static one => one.score).ThenBy(static one => one.scoredAt).ThenBy(static one => one.isMe)];
    }

    internal static Heat find(Entry entry, int id)
    {
        var row = entry.player.request.database.find("SELECT began, levels_a_day FROM event_heat WHERE id = @0", id)!;
        return new Heat(entry, id, row.number("began"), row.number("levels_a_day"));
    }

    /// <summary>A young heat with a free seat that the player has not been in, or a new one that plays at their pace.</summary>
    internal static int findSeat(Entry entry)
    {
        var (database, playerId) = (entry.player.request.database, entry.player.request.playerId);
        var open = database.find("""
            SELECT id FROM (SELECT * FROM event_heat WHERE round_id = @0 AND type = @1 ORDER BY id DESC LIMIT @6) AS latest
            WHERE began > @2 AND began <= @3
              AND (SELECT COUNT(*) FROM event_seat WHERE heat_id = id) BETWEEN 1 AND @4 - 1
              AND NOT EXISTS (SELECT 1 FROM event_seat WHERE heat_id = id AND player_id = @5)
            ORDER BY id DESC LIMIT 1
            """, entry.round.id, (int)entry.rules.type, entry.moment - entry.plan.heatOpenMinutes * 60, entry.moment,
            entry.plan.heatSize, playerId, HEATS_TRIED);
        if (open != null)
            return open.number("id");
        var id = Math.Max(entry.player.moment, database.find("SELECT MAX(id) AS id FROM event_heat")!.number("id") + 1);
        database.run("INSERT INTO event_heat VALUES (@0, @1, @2, @3, @4)",
            id, entry.round.id, (int)entry.rules.type, entry.moment, PlayerPace.levelsADay(database, playerId));
        return id;
    }

    private Standing play(Person neighbour, int rank, Func<int, int>? scoreOfWins, int mostWins)
    {
        var seed = (long)id << 10 | (long)rank;
        var moments = NeighbourPace.moments(seed, paceOf(rank), Math.Min(_entry.moment, _entry.ends) - began).Take(mostWins).ToList();
        return new Standing(neighbour, isMe: false, scoreOfWins?.Invoke(moments.Count) ?? moments.Count,
            began + moments.LastOrDefault(), [], seed);
    }

    /// <summary>The last prize place is played at the player's pace: in some heats a quarter slower, in some a third faster.</summary>
    private double paceOf(int rank)
    {
        var mood = Math.Pow(4.0 / 3, 2 * new Chance((ulong)id ^ 0xFFFF).unit() - 1);
        var place = (rank + 1.0) / _entry.plan.prizePlaces;
        return levelsADay * _entry.plan.difficulty * mood * (place < 1 ? 1.6 - 0.6 * place : Math.Pow(place, -0.6));
    }
}
