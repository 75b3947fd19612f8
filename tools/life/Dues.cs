using Velmora.Server;
using Velmora.Server.Events;

namespace Velmora.Tools.Life;

/// <summary>
/// What a host keeps going for players who are halves of one: their events, and the turns of generators that were paid for. When they come
/// together, all of it goes on.
/// </summary>
public sealed class Dues
{
    /// <summary>The scores of each event of the latest round; that of each half counts for itself. One that is over counts if it was won.</summary>
    private readonly ILookup<int, int> _scores;

    /// <summary>Those of events that go on, or whose prize has yet to be handed over.</summary>
    private readonly ILookup<int, int> _open;

    /// <summary>What was won in each of them, until it is handed over.</summary>
    private readonly ILookup<int, int> _prizes;

    /// <summary>The prizes in letters. Where both halves were in one event, that of the other comes so.</summary>
    private readonly List<int> _posted;

    private readonly Dictionary<string, int> _turns;

    /// <summary>False for two who came to this host with a home each: of these, the player gives up one.</summary>
    private readonly bool _areOne;

    public Dues(GameServer server, params HashSet<string> players)
    {
        var database = server.database;
        _areOne = players.Count == 1 || server.accounts.areTwins(players.First(), players.Last());
        // A neighbour may have won a race since the player last asked how it stands.
        foreach (var player in players)
            server.actFor("", request =>
            {
                new PlayerEvents(request with { playerId = player }).save();
                return true;
            });
        var round = players.Max(player =>
            database.find("SELECT round_id FROM event_player WHERE player_id = @0 AND round_id IS NOT NULL", player)?.number("round_id") ?? 0);
        var entries = players.SelectMany(player => database.query("""
            SELECT type, score, closed, reward_id FROM event_entry
            WHERE player_id = @0 AND round_id = @1 AND joined AND (NOT closed AND ends > @2 OR reward_id <> 0)
            """, player, round, server.now)).ToList();
        _scores = entries.ToLookup(static row => row.number("type"), static row => row.number("score"));
        _open = entries.FindAll(static row => row.number("closed") == 0).ToLookup(static row => row.number("type"), static row => row.number("score"));
        _prizes = entries.FindAll(static row => row.number("reward_id") != 0)
            .ToLookup(static row => row.number("type"), static row => row.number("reward_id"));
        _posted = [.. players.SelectMany(player => database.query(
            "SELECT value AS reward_id FROM inbox_message, json_each(content, '$.rewardIds') WHERE player_id = @0", player))
            .Select(static row => row.number("reward_id"))];
        _turns = players.SelectMany(player => database.query("SELECT purchase_id, rewards_left FROM generator WHERE player_id = @0", player))
            .GroupBy(static row => row.text("purchase_id")!, static row => row.number("rewards_left"))
            .ToDictionary(static purchase => purchase.Key, static purchase => purchase.Max());
    }

    /// <summary>What is missing once they have come together, or null.</summary>
    public string? findLoss(Dues after)
    {
        if (!_areOne)
            return null;
        foreach (var (purchase, turns) in _turns)
            if (after._turns.GetValueOrDefault(purchase) is var left && left != turns)
                return $"Of {turns} turns of a generator, {left} are left";
        foreach (var (type, scores) in _open.Select(static one => (one.Key, one.ToList())))
            if (!after._scores[type].Any(score => score >= scores.Min()) && !_prizes[type].Any(prize => after.countPosted(prize) > countPosted(prize)))
                return $"{(Game.Events.GameEventType)type} stood at {string.Join(" and at ", scores)}, and "
                    + (after._scores[type].ToList() is [var score, ..] ? $"stands at {score}" : "is over");
        return null;
    }

    private int countPosted(int prize) => _posted.Count(posted => posted == prize);
}
