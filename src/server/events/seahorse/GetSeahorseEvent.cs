using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Seahorse;

/// <summary>Says how the race stands, after joining it or counting a won level. Between two races it has no racers.</summary>
public sealed class GetSeahorseEvent : EventCommand<SeahorseRules>
{
    private const int STATUS = 1;
    private const int WIN = 2;
    private const int JOIN = 3;
    private const int OWN_LANE = 2;
    private const string TOLD = "told";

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
        return entry.isClosed ? notAvailable : CommandReply.success(describe(entry));
    }

    private JObject describe(Entry entry)
    {
        var (racers, rewardIds) = (rules.racers(entry), entry.plan.read<SeahorseRules.Plan>().rewardIds);
        var raceId = entry.heat?.id ?? 0;
        return new JObject
        {
            ["id"] = raceId,
            ["raceId"] = raceId,
            ["cooldown"] = entry.secondsLeft,
            ["levels"] = entry.score,
            ["rewardToApply"] = entry.rewardId,
            ["receivedRewardPlace"] = racers.Find(static one => one.racer.isMe).place,
            ["maxScore"] = rules.maxScore(entry),
            ["finished"] = rules.isFinished(entry),
            ["completed"] = false,
            ["leaderboard"] = entry.isJoined ? describeLanes(entry, racers, rewardIds) : [],
            ["topPositions"] = JArray.FromObject(rewardIds.Select(static rewardID => new { rewardID })),
        };
    }

    /// <summary>Everybody keeps their lane, and the player's is the middle one. A gain is what has come since the last reply.</summary>
    private static JArray describeLanes(Entry entry, List<(Standing racer, int place)> racers, IReadOnlyList<int> rewardIds)
    {
        var lanes = racers.Where(static one => !one.racer.isMe).OrderBy(static one => one.racer.person.id, StringComparer.Ordinal).ToList();
        lanes.Insert(OWN_LANE, racers.Find(static one => one.racer.isMe));
        var told = entry.state[TOLD]?.ToObject<List<int>>() ?? [];
        entry.state[TOLD] = new JArray(lanes.Select(static one => one.racer.score));
        return [.. lanes.Select((one, lane) =>
        {
            var row = one.racer.toJson();
            row["addScore"] = Math.Max(0, one.racer.score - told.ElementAtOrDefault(lane));
            row["receivedRewardPlace"] = one.place;
            row["rewardToApply"] = rewardIds.ElementAtOrDefault(one.place - 1);
            return row;
        })];
    }
}
