using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>A piece that a tester wants in a cell: a gem by its colour, or a bonus by its kind.</summary>
public sealed record DebugBonusAtPositionData(bool isGem, int type, GridPosition position);
