using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Rush;

/// <summary>Says how the race stands, after joining it or counting a won level. A lost level costs nothing but time.</summary>
public sealed class GetStarRushEvent : EventCommand<StarRushRules>
{
    private const int STATUS = 1;
    private const int WIN = 2;
    private const int JOIN = 4;

    protected override IReadOnlyList<int> levelActions => [WIN];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        // Games of earlier versions pick it so. Who closes the intro keeps their pick, and can join later by the icon.
        if (request.number("action") == STATUS)
            entry.activate();
        if (request.number("action") == JOIN)
            entry.join();
        if (request.number("action") == WIN)
            rules.win(entry);
        return new CommandReply(entry.isJoined ? StatusCode.SUCCESS : StatusCode.USER_NOT_JOINED, describe(entry));
    }

    private JObject describe(Entry entry)
    {
        var plan = entry.plan.read<StarRushRules.Plan>();
        return new JObject
        {
            ["id"] = entry.editionId,
            ["version"] = 1,
            // A race that was decided has not expired: its end is shown before it is closed.
            ["cooldown"] = Math.Max(0, entry.round.ends - entry.moment),
            ["leaderboard"] = new JArray(rules.standings(entry).Select(static one => one.toJson())),
            ["currentStars"] = entry.score,
            ["maxStars"] = rules.maxStars(entry),
            ["rewardIdToApply"] = entry.rewardId,
            ["rewardId"] = plan.rewardId,
            ["complete"] = entry.isClosed,
            ["joined"] = entry.isJoined,
            ["finished"] = entry.isJoined && entry.isOver,
        };
    }
}
