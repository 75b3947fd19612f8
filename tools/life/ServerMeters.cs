using Velmora.Game.Events;
using Velmora.Server.Store;

namespace Velmora.Tools.Life;

/// <summary>
/// What the server counts for the player's events. However often a win is reported, and from whichever installation, it counts once.
/// </summary>
public sealed class ServerMeters(PriceList prices)
{
    /// <summary>Those that a lost level sets back.</summary>
    private static readonly GameEventType[] _fragile = [GameEventType.KittyRise, GameEventType.IslandQuest, GameEventType.BirdieBounty];

    /// <summary>
    /// For each event of a round, how it stood when last looked at, and how much more it might have shown by the wins. One with
    /// several races counts each for itself.
    /// </summary>
    private readonly Dictionary<(int round, GameEventType type, int race), (int score, int room)> _known = [];

    private readonly List<int> _newWins = [];

    public void noteWin(int level) => _newWins.Add(level);

    /// <summary>What is wrong, or null.</summary>
    public string? findFault(Database database, string playerId)
    {
        string? fault = null;
        // A quest that is won notes the whole club's goal.
        foreach (var row in database.query(
            "SELECT round_id, type, score, heat_id FROM event_entry WHERE player_id = @0 AND joined AND type <> @1",
            playerId, (int)GameEventType.ClubQuest))
        {
            var key = (row.number("round_id"), (GameEventType)row.number("type"), row.has("heat_id") ? row.number("heat_id") : 0);
            var score = row.number("score");
            if (_known.TryGetValue(key, out var known))
            {
                var (room, rise) = (known.room + _newWins.Sum(level => prices.scoreOf(key.Item2, level)), score - known.score);
                if (rise > room)
                    fault ??= $"{key.Item2} has counted {rise} for wins that bring {room}";
                if (rise < 0 && !_fragile.Contains(key.Item2))
                    fault ??= $"{key.Item2} went back from {known.score} to {score}";
                _known[key] = (score, Math.Max(0, room - Math.Max(0, rise)));
            }
            else
            {
                _known[key] = (score, 0);
            }
        }
        _newWins.Clear();
        return fault;
    }
}
