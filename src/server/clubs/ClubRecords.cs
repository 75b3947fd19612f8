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
        // One question for all of them: a club is asked for whenever it has changed, by each of its games.
        _people.meet(club.id);
        var (help, stars, prizes) = (new HelpDesk(request, config, club), countStars(club),
            BirdieBountyRules.countClaims(request.database, club.id, NeighbourHabits.startOfWeek(_now)));
        return new JArray(club.members.Select(member => describe(member, help, stars, prizes)));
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

    /// <summary>The stars that each player has gathered in all stars events, and in those of this week.</summary>
    private Dictionary<string, (int total, int weekly)> countStars(StoredClub club) => request.database.query("""
        SELECT member_id, SUM(score) AS total, SUM(CASE WHEN scored_at >= @1 THEN score END) AS weekly
        FROM club_member JOIN event_entry ON player_id = member_id WHERE club_id = @0 AND type IN (@2, @3) GROUP BY member_id
        """, club.id, NeighbourHabits.startOfWeek(_now), (int)GameEventType.StarsEvent, (int)GameEventType.StarsEventForBegginers)
        .ToDictionary(static row => row.text("member_id")!, static row => (row.number("total"), row.number("weekly")));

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

    private JObject describe(ClubMember member, HelpDesk help, Dictionary<string, (int total, int weekly)> stars,
        Dictionary<string, (int total, int weekly)> prizes)
    {
        var (record, levels) = (_people.describe(member.id).toJson(), levelsOf(member));
        (record["clubQuestLevels"], record["clubQuestWeeklyLevels"]) = levels;
        // To a neighbour each won level is a star. For a prize the bird waits for a streak, which to them is ten levels.
        (record["totalSEStars"], record["weeklySEStars"]) = member.isNeighbour ? levels : stars.GetValueOrDefault(member.id);
        (record["totalEBPrizes"], record["weeklyEBPrizes"]) = member.isNeighbour
            ? (levels.total / LEVELS_PER_PRIZE, levels.weekly / LEVELS_PER_PRIZE)
            : prizes.GetValueOrDefault(member.id);
        record.Merge(help.describe(member, HelpKind.lives));
        record["weeklyLivesSent"] = help.countSentThisWeek(member, HelpKind.lives);
        record["ticketsData"] = help.describe(member, HelpKind.tickets);
        record["animationCreditsData"] = help.describe(member, HelpKind.animationCredits);
        return record;
    }
}
