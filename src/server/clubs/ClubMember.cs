using Velmora.Server.Neighbours;

namespace Velmora.Server.Clubs;

/// <summary>A seat in a club.</summary>
/// <param name="id">A player's id, which is never shown, or a neighbour's.</param>
/// <param name="joinedAt">Unix seconds.</param>
public sealed record ClubMember(string id, int joinedAt)
{
    public bool isNeighbour => Neighbourhood.find(id) != null;
}
