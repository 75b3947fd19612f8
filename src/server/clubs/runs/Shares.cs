using Velmora.Game.Core.Time;
using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Events;

namespace Velmora.Server.Clubs.Runs;

/// <summary>The levels that are expected of a club's neighbours and of its players. They are fixed when its run begins.</summary>
public sealed record Shares(int neighbours, int players)
{
    private const double DAY = TimeUtils.SECONDS_IN_A_DAY;
    private const int SMALLEST = 3;

    /// <summary>The levels a day of those who have yet to drift into a young club, on the low side.</summary>
    private const int PACE_OF_NEWCOMERS = 10;

    public int total => neighbours + players;

    /// <summary>The players' share is their pace: in some runs a quarter less, in some a third more.</summary>
    public static Shares expectedOf(StoredClub club, Entry entry)
    {
        var (round, daysLeft) = (entry.round, entry.secondsLeft / DAY);
        var mood = Math.Pow(4.0 / 3, 2 * new Chance((ulong)round.id << 20 ^ (ulong)club.id).unit() - 1);
        var pace = club.players.Sum(player => PlayerPace.levelsADay(entry.player.request.database, player.id));
        var ofSeated = club.neighbours.Sum(neighbour => new NeighbourHabits(neighbour).winsBetween(round.starts, round.lastCall).Count());
        var ofNewcomers = club is { profile.isOpen: true, nextArrival: not null } ? (int)(PACE_OF_NEWCOMERS * daysLeft) : 0;
        return new Shares(Math.Max(ofSeated, ofNewcomers), Math.Max(SMALLEST, (int)(pace * daysLeft * mood * entry.plan.difficulty)));
    }
}
