/*
 * Counts a won level as crowns for the sender's club and then reports how the challenge stands, in
 * one request. The score is added before describe reads the crowns and both leaderboards, so the
 * reply already holds the new crowns. An owed gift is only named here; it stays owed until
 * ClaimClubChallengeReward closes the entry.
 */
using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Challenge;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Clubs.Challenge;

/// <summary>Says how the challenge stands, after counting a won level.</summary>
public sealed class GetClubChallenge : ClubEventCommand<ClubChallengeRules>
{
    public override bool saysHowThingsStand => true;

    public override bool tellsOfLevel(CommandRequest request) =>
        request.number(CommandRequest.ACTION) == (int)GetClubChallengeCommand.ActionType.LevelWin;

    protected override CommandReply execute(PlayerEvents player, Entry? entry, ClubRun? run)
    {
        var request = player.request;
        if (entry == null)
            return new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE, new JObject { ["lastLoss"] = rules.describeLoss(player) });
        // Worked out before the run is tested, because a player without a run may still be owed a
        // gift, and then gets a reply with no crowns and empty leaderboards.
        var isOwed = entry is { rewardId: not 0, isClosed: false };
        if (run == null && !isOwed)
            return new CommandReply(StatusCode.USER_NOT_JOINED);
        // When one of these tests fails the level brings nothing, but the reply still comes, with
        // the score as it was.
        if (run != null && entry.isRunning && tellsOfLevel(request)
            && !ClubChallengeRules.areGiftsNamed(entry, run))
        {
            // crownsFor clamps the complexity to the four that exist, so 7 counts as 3 and -1 as
            // 0.
            run.addOwn(ClubChallengeRules.crownsFor(entry, request.number("levelComplexity")));
            rules.announce(request, run, [run.club.find(request.playerId)!], request.deviceId);
        }
        var state = describe(entry, run);
        state["lastLoss"] = rules.describeLoss(player);
        if (isOwed)
            state["rewardToApply"] =
                new JObject { ["rewardId"] = entry.rewardId, ["contributorBonus"] = ClubChallengeRules.bonusOf(entry) };
        return CommandReply.success(state);
    }

    private static JObject describe(Entry entry, ClubRun? run) => new()
    {
        ["id"] = entry.editionId,
        ["version"] = 1,
        ["cooldown"] = entry.secondsLeft,
        ["crowns"] = run?.ownScore ?? 0,
        ["rewards"] = new JArray(entry.plan.read<ClubChallengeRules.Plan>().rewards),
        ["myClubLeaderboard"] = run == null
            ? []
            : new JArray(run.club.members.Select(member => ClubChallengeRules.describe(entry.player.request, run, member))),
        ["clubsLeaderboard"] = run == null ? [] : JArray.FromObject(League.of(entry, run).standings()),
    };
}
