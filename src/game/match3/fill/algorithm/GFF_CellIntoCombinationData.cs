using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>One cell of a combination, and where it lay when it was added.</summary>
public readonly record struct GFF_CellIntoCombinationData(Cell cellObj, bool isStartInCombination, GridPosition positionInModel);
