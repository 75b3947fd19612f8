using Velmora.Game.Clubs.Core;
using Velmora.Game.Core.Time;
using Velmora.Server.Clubs.Help;
using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Neighbours;

/// <summary>What a neighbour does in a club. All of it follows from who they are and what time it is.</summary>
public sealed class NeighbourHabits(ClubMember neighbour)
{
    private const int DAY = TimeUtils.SECONDS_IN_A_DAY;
    private const int WEEK = 7 * DAY;
    private const int FIRST_MONDAY = 4 * DAY;
    private const int SECONDS_PER_OWN_ANSWER = 40 * 60;

    /// <summary>So many of a request's answers are always left to players.</summary>
    private const int ANSWERS_LEFT = 2;

    private readonly ulong _seed = BitConverter.ToUInt64(Guid.Parse(neighbour.id).ToByteArray());

    public static int startOfWeek(int now) => now - (now - FIRST_MONDAY) % WEEK;

    /// <summary>The level reached, and the levels won since Monday.</summary>
    public (int total, int weekly) levels(int now)
    {
        var monday = startOfWeek(now);
        var weekly = NeighbourPace.wins(unchecked((long)_seed + monday), levelsADay, now - monday);
        var earlierWeeks = Math.Max(0, monday - startOfWeek(neighbour.joinedAt)) / WEEK;
        return (chanceFor(1).range(30, 140) + earlierWeeks * 7 * levelsADay + weekly, weekly);
    }

    /// <summary>The moments at which they win a level for the club in an event that starts then, up to another moment.</summary>
    public IEnumerable<int> winsBetween(int starts, int until) =>
        NeighbourPace.moments(unchecked((long)_seed + starts), levelsADay, until - starts)
            .Select(moment => starts + moment).Where(moment => moment >= neighbour.joinedAt);

    /// <summary>The lives that they have sent to other neighbours between two moments.</summary>
    public int helpsAmongNeighbours(int since, int now) =>
        Math.Max(0, now - Math.Max(since, neighbour.joinedAt)) / (DAY / chanceFor(2).range(1, 5));

    /// <summary>
    /// When they get round to a request. In a larger club each takes longer, so that answers come about a minute apart in any.
    /// </summary>
    public int answerTime(int askedAt, StoredClub club) =>
        Math.Max(askedAt, neighbour.joinedAt) + 15 + chanceFor(askedAt).range(0, 50 * club.neighbours.Count());

    /// <summary>Their open request. Time passes in turns as long as a request, and in each they ask or don't.</summary>
    public HelpRequest? findRequest(HelpKind kind, GroupsConfig config, StoredClub club, int now)
    {
        if (kind == HelpKind.tickets || kind.duration(config) is not (> 0 and var duration))
            return null;
        var askedAt = now - (now + chanceFor(3).range(0, duration)) % duration;
        var share = kind == HelpKind.lives ? club.isOfNeighbours ? 0.18 : 0.4 : 0.03;
        if (askedAt < neighbour.joinedAt || !chanceFor(askedAt + duration).happens(share))
            return null;
        var answers = Math.Min((now - askedAt) / SECONDS_PER_OWN_ANSWER,
            Math.Min(kind.mostAnswers(config) - ANSWERS_LEFT, club.neighbours.Count() - 1));
        return new HelpRequest(neighbour.id, kind, club.id, askedAt, Math.Max(0, answers));
    }

    private int levelsADay => chanceFor(0).range(1, 7);

    private Chance chanceFor(int topic) => new(unchecked(_seed + (ulong)topic * 0x2545F4914F6CDD1D));
}
