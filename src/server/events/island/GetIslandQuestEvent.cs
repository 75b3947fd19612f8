using Newtonsoft.Json.Linq;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Events.Island;

/// <summary>
/// Says how the quest stands, after joining it or counting a won or lost level. Only joining makes it one of the player's picks.
/// </summary>
public sealed class GetIslandQuestEvent : EventCommand<IslandQuestRules>
{
    private const int WIN = 2;
    private const int JOIN = 3;
    private const int LOSE = 4;

    protected override IReadOnlyList<int> levelActions => [WIN, LOSE];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        var action = request.number("action");
        if (action == JOIN)
            rules.join(entry);
        if (action == WIN)
            rules.win(entry);
        if (action == LOSE)
            rules.lose(entry);
        return new CommandReply(rules.isOnQuest(entry) ? StatusCode.SUCCESS : StatusCode.USER_NOT_JOINED, describe(entry));
    }

    private static JObject describe(IslandQuestRules.Traveller traveller)
    {
        var row = traveller.person.toJson();
        (row["platform"], row["lose"], row["player"]) = (traveller.platform, traveller.hasLost, traveller.isMe);
        return row;
    }

    private JObject describe(Entry entry) => new()
    {
        ["id"] = entry.heat?.id ?? 0,
        ["version"] = 1,
        ["cooldown"] = entry.isClosed ? 0 : rules.secondsLeft(entry),
        ["timeToStartNextEvent"] = rules.isLast(entry) ? Math.Max(0, entry.round.next - entry.moment) : rules.secondsToWait(entry),
        ["isLast"] = rules.isLast(entry),
        ["platform"] = rules.platformOf(entry),
        // The game claims no quest that is complete, so a won one is that only after its claim.
        ["complete"] = entry.isClosed || !entry.isJoined && rules.secondsToWait(entry) > 0,
        ["leaderboard"] = new JArray(rules.travellers(entry).Select(describe)),
        ["rewardToApply"] = rules.rewardOf(entry),
    };
}
