using Newtonsoft.Json.Linq;

namespace Velmora.Server.Events.Kitty;

/// <summary>
/// Says how the climb stands, after counting a won or lost level. The first status
/// request enters a player who has picked it. The gift of the
/// last platform is named in every reply, since nothing claims it.
/// </summary>
public sealed class GetKittyRise : EventCommand<KittyRiseRules>
{
    private const int STATUS = 0;
    private const int WIN = 1;
    private const int LOSE = 2;

    protected override IReadOnlyList<int> levelActions => [WIN, LOSE];

    protected override CommandReply execute(CommandRequest request, Entry entry)
    {
        var action = request.number("action");
        if (action == STATUS)
            entry.join();
        if (!entry.isJoined)
            return notAvailable;
        if (action == WIN)
            rules.win(entry);
        if (action == LOSE)
            rules.lose(entry);
        rules.notePaid(entry, request.number("paidVersion") == entry.editionId ? request.number("paidPlatforms") : 0);
        rules.closeEnded(entry, isTold: !request.flag("isEndUntold"));
        return CommandReply.success(describe(entry));
    }

    private JObject describe(Entry entry) => new()
    {
        ["id"] = entry.editionId,
        // Each edition has its own copy of the plan.
        ["version"] = entry.editionId,
        ["cooldown"] = entry.secondsLeft,
        ["rewardToApply"] = entry.rewardId,
        ["progression"] = entry.score,
        ["lives"] = rules.livesOf(entry),
        ["previousLives"] = (int?)entry.state["previousLives"] ?? KittyRiseRules.LIVES,
        ["platform"] = rules.reached(entry),
        ["totalProgression"] = entry.score,
        ["previousTotalProgression"] = (int?)entry.state["previousScore"] ?? 0,
        ["platforms"] =
            new JObject(rules.platformsOf(entry).Select(static (one, i) => new JProperty((i + 1).ToString(), JObject.FromObject(one)))),
        ["completed"] = entry.isClosed && rules.isAtTheTop(entry),
    };
}
