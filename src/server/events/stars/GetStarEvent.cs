/*
 * Enters the player, counts at most one won level, and only then builds the reply, so that it
 * shows the standings after the win. The boxes are read once and serve the leaderboard rows, the
 * reward list and the player's own rewards alike.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Stars;

/// <summary>Says how the stars stand, after counting a won level.</summary>
public sealed class GetStarEvent : StarsCommand
{
    private const int LEVEL_WIN_OR_LOSE = 1;
    private const int WIN = 1;

    protected override IReadOnlyList<int> levelActions => [LEVEL_WIN_OR_LOSE];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        entry.join();
        // Wins and losses come with the same action, so the status of the first level decides;
        // further levels in the array are ignored. A missing status, or the text "1" in place of
        // the number, doesn't equal WIN and counts nothing, without an error.
        if (request.number("action") == LEVEL_WIN_OR_LOSE && request.data["levels"] is JArray and [JObject level, ..]
            && JToken.DeepEquals(level["status"], WIN))
            rules.win(entry);
        // describe takes the heat as present, so it runs only for a player who has joined and
        // isn't closed.
        return entry is { isJoined: true, isClosed: false } ? CommandReply.success(describe(entry)) : notAvailable;
    }

    /// <summary>
    /// Box keys must differ, since a JObject throws on a second property of the same name.
    /// </summary>
    private static JObject byKey(IEnumerable<StarBox> boxes, Func<StarBox, object> describe) =>
        new(boxes.Select(box => new JProperty($"{box.key}", JObject.FromObject(describe(box)))));

    private static JObject describe(Standing one, List<StarBox> boxes)
    {
        var row = one.toJson();
        (row["active"], row["addScore"], row["group"]) = (true, 0, null);
        row["receivedRewards"] = byKey(boxes.Where(box => box.winners.Contains(one.person.id)), static box => new { box.plan.iconId });
        return row;
    }

    private JObject describe(Entry entry)
    {
        // The keys in won come from this player's state, and pick which boxes go into
        // rewardsToApply.
        var (heat, boxes, won) = (entry.heat!, rules.boxes(entry), StarsRules.boxesOf(entry.state));
        return new JObject
        {
            ["type"] = (int)((StarsRules)entry.rules).variant,
            ["id"] = entry.editionId,
            ["subId"] = heat.id,
            ["version"] = 1,
            ["cooldown"] = entry.secondsLeft,
            ["timeToStartNextEvent"] = Math.Max(0, entry.round.next - entry.moment),
            ["gracePeriod"] = 0,
            ["lobbyPeriod"] = 0,
            ["currentInterval"] = new JObject { ["from"] = heat.began, ["to"] = entry.ends },

            // The game sorts by stars and keeps this order among equals: so the player's latest star takes them past all who had as many.
            ["leaderboard"] = new JArray(heat.standings().OrderBy(static one => one.scoredAt).Select(one => describe(one, boxes))),
            ["rewards"] = byKey(boxes,
                static box => new { rewardID = box.plan.rewardId, level = box.stars, box.plan.limit, box.left, box.plan.iconId }),
            ["rewardsToApply"] = JArray.FromObject(boxes.Where(box => won.Contains(box.key))
                .Select(static box => new { id = box.key, box.plan.rewardId, box.plan.iconId })),
            ["bonusReward"] = 0,
        };
    }
}
