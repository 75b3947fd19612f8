using Velmora.Game.Events;
using Velmora.Server;

namespace Velmora.Tools.Life;

/// <summary>
/// What the server counts for the player's events. However often a win is reported, and from whichever installation, it counts once.
/// </summary>
public sealed class ServerMeters(PriceList prices)
{
    /// <summary>Those that a lost level sets back.</summary>
    private static readonly GameEventType[] _fragile = [GameEventType.KittyRise, GameEventType.IslandQuest, GameEventType.BirdieBounty];

    /// <summary>
    /// For each event of a round on a host, how it stood when last looked at, and how much more it might have shown by the wins. One with
    /// several races counts each for itself. Another player has a copy of the progress, and wins of their own.
    /// </summary>
    private readonly Dictionary<(string host, int round, GameEventType type, int race), (string player, int score, int room)> _known = [];

    private readonly List<int> _newWins = [];

    public void noteWin(int level) => _newWins.Add(level);

    /// <summary>Two halves of a player have come together. Either's events may go on.</summary>
    public void forgetPlayer()
    {
        foreach (var (key, known) in _known)
            _known[key] = known with { player = "" };
    }

    /// <summary>What is wrong, or null.</summary>
    public string? findFault(GameServer server, string playerId)
    {
        string? fault = null;
        // Also for those that another host or another half of the player has: a report may come late.
        foreach (var (key, known) in _known)
            _known[key] = known with { room = known.room + _newWins.Sum(level => prices.scoreOf(key.type, level)) };
        // A quest that is won notes the whole club's goal.
        foreach (var row in server.database.query(
            "SELECT round_id, type, score, heat_id FROM event_entry WHERE player_id = @0 AND joined AND type <> @1",
            playerId, (int)GameEventType.ClubQuest))
        {
            var type = (GameEventType)row.number("type");
            var key = (server.id, row.number("round_id"), type, row.has("heat_id") ? row.number("heat_id") : 0);
            var score = row.number("score");
            if (!_known.TryGetValue(key, out var known))
            {
                _known[key] = (playerId, score, _newWins.Sum(level => prices.scoreOf(type, level)));
                continue;
            }
            var (room, rise) = (known.room, known.player == playerId ? score - known.score : 0);
            if (rise > room)
                fault ??= $"{type} has counted {rise} for wins that bring {room}";
            if (rise < 0 && !_fragile.Contains(type))
                fault ??= $"{type} went back from {known.score} to {score}";
            _known[key] = (playerId, score, Math.Max(0, room - Math.Max(0, rise)));
        }
        _newWins.Clear();
        return fault;
    }
}
