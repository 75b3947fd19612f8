/*
 * Joins the player or counts a win first, then describes the entry, so the reply already holds the
 * new score. DesignersCupRules.win ignores a win once the entry isn't running or the heat's prize
 * is named. Without a joined, open entry the answer is notAvailable.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Cup;

/// <summary>Says how the cup stands, after counting a won level. The first status request enters a player who has picked it.</summary>
public sealed class GetDesignersCupEvent : EventCommand<DesignersCupRules>
{
    private const int STATUS = 1;
    private const int LEVEL_WIN = 2;
    private const int SMALLEST_GIFT = 4;

    protected override IReadOnlyList<int> levelActions => [LEVEL_WIN];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        if (request.number("action") == STATUS)
            entry.join();
        if (request.number("action") == LEVEL_WIN)
            rules.win(entry, request.number("levelComplexity"));
        return entry is { isJoined: true, isClosed: false } ? describe(entry) : notAvailable;
    }

    private CommandReply describe(Entry entry)
    {
        var (prizes, standings) = (entry.plan.read<DesignersCupRules.Plan>().topPositions, rules.standings(entry));
        // The reward's type is its prize's position in topPositions, counted from 1 and capped at
        // 4: the first gives 1, the seventh min(4, 7) = 4. A rewardId that isn't in the list gives
        // -1 + 1 = 0.
        return CommandReply.success(() => new JObject
        {
            ["id"] = entry.editionId,
            ["version"] = 1,
            ["cooldown"] = entry.secondsLeft,
            ["timeToStartNextEvent"] = Math.Max(0, entry.round.next - entry.moment),
            ["cups"] = entry.score,
            ["completed"] = entry.isClosed,
            ["topPositions"] = JArray.FromObject(prizes),
            ["leaderboard"] = new JArray(standings.Select(static one => one.toJson())),
            ["rewardToApply"] = new JObject
            {
                ["rewardId"] = entry.rewardId,
                ["type"] = Math.Min(SMALLEST_GIFT, prizes.Select(static prize => prize.rewardId).ToList().IndexOf(entry.rewardId) + 1),
            },
        });
    }
}
