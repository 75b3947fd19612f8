namespace Velmora.Server.Clubs.Help;

/// <summary>A member's latest request of one kind.</summary>
/// <param name="askerId">Whose it is.</param>
/// <param name="kind">What it asks for.</param>
/// <param name="clubId">Where it was made.</param>
/// <param name="askedAt">When, in Unix seconds.</param>
/// <param name="answersOfNeighbours">For a neighbour's request, the answers of other neighbours, which are not stored.</param>
public sealed record HelpRequest(string askerId, HelpKind kind, int clubId, int askedAt, int answersOfNeighbours = 0);
