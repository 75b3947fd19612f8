using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs.Neighbours;

/// <summary>Neighbours drift into a player's open club: the first within minutes, the last on its third day.</summary>
public sealed class NeighbourArrivals(CommandRequest request, Clubhouse clubhouse)
{
    public const int FIRST_WAIT = 120;

    private const int MOST = 12;

    /// <summary>Seats those who have come by now, and says whether any have.</summary>
    public bool catchUp(StoredClub club)
    {
        if (!club.profile.isOpen || club.nextArrival is not { } next || next > clubhouse.now)
            return false;
        var (arrivals, free) = (club.arrivals, new Queue<string>(findFree(club)));
        for (var seats = clubhouse.config.maxMembers - 1 - club.members.Count; arrivals < MOST && next <= clubhouse.now; seats--)
        {
            if (seats > 0 && free.TryDequeue(out var neighbour))
                clubhouse.seat(club.id, neighbour, next);
            arrivals++;
            next += 3 * FIRST_WAIT * arrivals * arrivals;
        }
        request.database.run("UPDATE club SET arrivals = @1, next_arrival = @2 WHERE id = @0", club.id, arrivals,
            arrivals < MOST ? next : null);
        return true;
    }

    // In another order each time, so that one whom the owner has sent away isn't the next to come.
    private IEnumerable<string> findFree(StoredClub club)
    {
        var everybody = Enumerable.Range(0, Neighbourhood.COUNT).Select(static index => Neighbourhood.get(index).id).ToList();
        new Chance((ulong)(club.id * MOST + club.arrivals)).shuffle(everybody);
        return everybody.Where(id => request.database.find("SELECT 1 AS found FROM club_member WHERE member_id = @0", id) == null).Take(MOST);
    }
}
