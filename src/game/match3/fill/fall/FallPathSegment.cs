using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>One cell on the way of a falling piece, and whether the piece came to it through a portal.</summary>
public readonly record struct FallPathSegment(GridPosition position, bool isPortalEnter);
