using Velmora.Server.Clubs.Neighbours;
using Velmora.Server.Neighbours;
using Velmora.Server.Store;

namespace Velmora.Server.Clubs;

/// <summary>A club as the store has it, with its members in the order in which they came.</summary>
public sealed class StoredClub(Row row, List<ClubMember> members)
{
    public int id { get; } = row.number("id");

    public ClubProfile profile { get; } = new(
        row.text("name")!, row.text("description")!, row.number("icon"), row.flag("is_open"), row.number("min_level"),
        row.text("location")!);

    public string ownerId { get; } = row.text("owner_id")!;

    /// <summary>Whether it is one of the town's own clubs, which stay when all players have gone.</summary>
    public bool isOfNeighbours { get; } = row.flag("is_of_neighbours");

    public int arrivals { get; } = row.number("arrivals");

    /// <summary>When the next neighbour drifts in; null when no more will.</summary>
    public int? nextArrival { get; } = row.has("next_arrival") ? row.number("next_arrival") : null;

    public List<ClubMember> members { get; } = members;

    public IEnumerable<ClubMember> players => members.Where(static member => !member.isNeighbour);

    public IEnumerable<ClubMember> neighbours => members.Where(static member => member.isNeighbour);

    /// <summary>What the asker sees of it: the town's own clubs have names in both languages.</summary>
    public ClubProfile shownTo(People people) => isOfNeighbours && people.playsInRussian ? RussianClubs.translate(profile) : profile;

    public ClubMember? find(string? memberId) => members.Find(member => member.id == memberId);
}
