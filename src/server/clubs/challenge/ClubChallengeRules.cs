using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Challenge;
using Velmora.Game.Events;
using Velmora.Game.Inbox.Messages;
using Velmora.Server.Clubs.Runs;
using Velmora.Server.Events;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Challenge;

/// <summary>Won levels bring the club crowns. In the first clubs all who brought any win a gift, and who brought most a bonus.</summary>
public sealed class ClubChallengeRules : ClubEventRules
{
    private const string BONUS = "contributorBonus";

    public override GameEventType type => GameEventType.ClubChallenge;

    public static int crownsFor(Entry entry, int complexity) => entry.plan.read<Plan>().crowns[Math.Clamp(complexity, 0, COMPLEXITIES - 1)];

    public static int bonusOf(Entry entry) => (int?)entry.state[BONUS] ?? 0;

    /// <summary>Whether a late report comes after somebody of a rival club has been told of their gift, which it could take from them.</summary>
    public static bool areGiftsNamed(Entry entry, ClubRun run) => entry.player.isLate && entry.player.request.database.find("""
        SELECT 1 AS found FROM club_run AS own JOIN club_run AS rival USING (league_id) JOIN club_member ON club_member.club_id = rival.club_id
        JOIN event_entry ON player_id = member_id AND event_entry.round_id = rival.round_id AND event_entry.type = rival.type
        WHERE own.id = @0 AND rival.id != own.id AND reward_id != 0 LIMIT 1
        """, run.id) != null;

    /// <summary>A member's row as the sender of the request may see it. Its number is the same for all, and tells nothing.</summary>
    public static JObject describe(CommandRequest request, ClubRun run, ClubMember member)
    {
        var people = new People(request);
        var row = people.describe(member.id).toJson();
        var publicId = Guid.Parse(member.isNeighbour ? member.id : people.publicIdOf(member.id));
        (row["playerId"], row["score"]) = (publicId.GetHashCode() & int.MaxValue, run.scoreOf(member.id));
        return row;
    }

    public override void announce(CommandRequest request, ClubRun run, IEnumerable<ClubMember> scorers, string? except = null)
    {
        foreach (var reader in run.club.players)
            foreach (var scorer in scorers)
                request.tell(reader.id, ClubChallengeScoreUpdatedCommand.NAME,
                    asked => new JObject { ["member"] = describe(asked, run, scorer) }, except);
    }

    /// <summary>On which place the club ended the last contest, if the player brought crowns and won nothing; otherwise null.</summary>
    public JObject? describeLoss(PlayerEvents player) =>
        player.findLast(type) is { rewardId: 0 } last && ClubRun.find(last) is { ownScore: > 0 } run
            ? new JObject { ["id"] = last.editionId, ["place"] = placeOf(last, run) }
            : null;

    public override void payByLetter(Entry entry, InventoryMessage.Content letter) =>
        letter.rewardIds.AddRange(new[] { entry.rewardId, bonusOf(entry) }.Where(static id => id != 0));

    public override IEnumerable<int> check(EventPlan plan) =>
        plan.read<Plan>() is { crowns.Count: COMPLEXITIES } own && own.rewards.Count == plan.prizePlaces && plan.heatSize > plan.prizePlaces
            ? own.rewards.Append(own.contributorBonus)
            : throw new InvalidDataException(
                "a challenge needs crowns for each of the four complexities, a reward for each prize place, and more clubs than those");

    protected override void decide(Entry entry, ClubRun run)
    {
        if (!entry.isOver || run.ownScore == 0)
            return;
        var plan = entry.plan.read<Plan>();
        entry.rewardId = plan.rewards.ElementAtOrDefault(placeOf(entry, run) - 1);
        if (entry.rewardId != 0 && run.club.members.TrueForAll(member => run.scoreOf(member.id) <= run.ownScore))
            entry.state[BONUS] = plan.contributorBonus;
    }

    private static int placeOf(Entry entry, ClubRun run) =>
        League.of(entry, run).standings().FindIndex(one => one.clubID == run.club.id) + 1;

    /// <summary>The challenge's own part of the calendar.</summary>
    public sealed class Plan
    {
        /// <summary>What a won level brings, from the easy to the hardest. A neighbour's brings one.</summary>
        public IReadOnlyList<int> crowns { get; init; } = [];

        /// <summary>From the first place on.</summary>
        public IReadOnlyList<int> rewards { get; init; } = [];

        public int contributorBonus { get; init; }
    }
}
