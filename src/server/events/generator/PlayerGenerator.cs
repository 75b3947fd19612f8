using Newtonsoft.Json.Linq;
using Velmora.Server.Neighbours;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Generator;

/// <summary>A generator that a player has bought.</summary>
/// <param name="pack">Its place in the configuration, from 1.</param>
/// <param name="readyAt">From when on it can be claimed, in Unix seconds.</param>
public sealed record PlayerGenerator(int id, int pack, int rewardId, int rewardsLeft, int readyAt)
{
    /// <summary>The answer to a player who has none.</summary>
    public static CommandReply none => new(StatusCode.ACTION_IS_NOT_AVAILABLE);

    /// <summary>The one that is running, or null.</summary>
    public static PlayerGenerator? find(CommandRequest request) =>
        request.database.find("SELECT * FROM generator WHERE player_id = @0 AND rewards_left > 0 ORDER BY id LIMIT 1",
            request.playerId) is { } row
            ? new(row.number("id"), row.number("pack"), row.number("reward_id"), row.number("rewards_left"), row.number("ready_at"))
            : null;

    public CommandReply describe(CommandRequest request) => CommandReply.success(new JObject
    {
        ["id"] = pack,
        ["rewardId"] = rewardId,
        ["cooldown"] = Math.Max(0, readyAt - WorldClock.now(request)),
        ["rewardsLeft"] = rewardsLeft,
    });
}
