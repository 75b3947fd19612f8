using Newtonsoft.Json.Linq;
using Velmora.Game.Clubs.Core;
using Velmora.Game.Events;
using Velmora.Server.Clubs.Help;
using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Events.Birdie;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs;

/// <summary>Clubs and members as the sender of a request may see them.</summary>
public sealed class ClubRecords(CommandRequest request, GroupsConfig config)
{
    public const int LONGEST_LIST = 50;

    private const int LEVELS_PER_PRIZE = 10;

    private readonly People _people = new(request);
    private readonly int _now = WorldClock.now(request);

    public JObject describe(StoredClub club)
    {
        var record = describeBriefly(club);
        record["adminDeviceId"] = _people.shownId(club.ownerId);
        record["askLivesCooldown"] = config.askCooldown;
        record["members"] = describeMembers(club);
        return record;
    }

    public JArray describeMembers(StoredClub club)
    {
        var help = new HelpDesk(request, config, club);
        return new JArray(club.members.Select(member => describe(member, help)));
    }

    /// <summary>A list of the open clubs that have a seat for the sender: where people play first, then the busiest.</summary>
    /// <param name="clubhouse">Knows them all.</param>
    /// <param name="text">What their names contain.</param>
    /// <param name="mostOfOne">How many clubs of a single player it has room for: anybody can make up any number of those.</param>
    public JObject list(Clubhouse clubhouse, string text = "", int mostOfOne = LONGEST_LIST)
    {
        // At the door counts the level that the server knows of.
        var level = Math.Min(request.number("level"), levelsOf(new ClubMember(request.playerId, _now)).total);
        var ranked = clubhouse.list(level, text)
            .Where(club => club.members.Count < config.maxMembers)
            .Select(club => (club, score: club.members.Sum(member => levelsOf(member).total)))
            .OrderByDescending(static one => one.club.players.Any()).ThenByDescending(static one => one.score).ToList();
        var ofOne = ranked.Where(static one => one.club.players.Count() == 1).Skip(mostOfOne).ToHashSet();
        return new JObject
        {
            ["groups"] =
            new JArray(ranked.Where(one => !ofOne.Contains(one)).Take(LONGEST_LIST).Select(one => summarise(one.club, one.score)))
        };
    }

    /// <summary>The level that a member has reached, and the levels that they have won this week.</summary>
    public (int total, int weekly) levelsOf(ClubMember member)
    {
        if (member.isNeighbour)
            return new NeighbourHabits(member).levels(_now);
        var (total, weekly) = _people.levelsOf(member.id);
        return (Math.Max(1, total), weekly);
    }

    /// <summary>
    /// The stars that a member has gathered in all stars events, and in those of this week. To a neighbour each won level is one.
    /// </summary>
    private (int total, int weekly) starsOf(ClubMember member)
    {
        if (member.isNeighbour)
            return levelsOf(member);
        var row = request.database.find("""
            SELECT SUM(score) AS total, SUM(CASE WHEN scored_at >= @1 THEN score END) AS weekly FROM event_entry WHERE player_id = @0 AND type IN (@2, @3)
            """, member.id, NeighbourHabits.startOfWeek(_now), (int)GameEventType.StarsEvent, (int)GameEventType.StarsEventForBegginers)!;
        return (row.number("total"), row.number("weekly"));
    }

    /// <summary>The bird's prizes. For each the bird waits for a streak, which to a neighbour is ten levels.</summary>
    private (int total, int weekly) prizesOf(ClubMember member) => member.isNeighbour && levelsOf(member) is var levels
        ? (levels.total / LEVELS_PER_PRIZE, levels.weekly / LEVELS_PER_PRIZE)
        : BirdieBountyRules.countClaims(request.database, member.id, NeighbourHabits.startOfWeek(_now));

    private JObject describeBriefly(StoredClub club)
    {
        var record = club.shownTo(_people).toJson();
        (record["groupId"], record["maxMembers"]) = (club.id, config.maxMembers);
        return record;
    }

    private JObject summarise(StoredClub club, int score)
    {
        var summary = describeBriefly(club);
        (summary["membersCount"], summary["score"]) = (club.members.Count, score);
        return summary;
    }

    private JObject describe(ClubMember member, HelpDesk help)
    {
        var record = _people.describe(member.id).toJson();
        (record["clubQuestLevels"], record["clubQuestWeeklyLevels"]) = levelsOf(member);
        (record["totalSEStars"], record["weeklySEStars"]) = starsOf(member);
        (record["totalEBPrizes"], record["weeklyEBPrizes"]) = prizesOf(member);
        record.Merge(help.describe(member, HelpKind.lives));
        record["weeklyLivesSent"] = help.countSent(member, HelpKind.lives, NeighbourHabits.startOfWeek(_now));
        record["ticketsData"] = help.describe(member, HelpKind.tickets);
        record["animationCreditsData"] = help.describe(member, HelpKind.animationCredits);
        return record;
    }
}
