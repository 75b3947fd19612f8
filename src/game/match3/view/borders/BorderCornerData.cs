using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.View.Borders;

/// <summary>One end of one side of a cell: which neighbours decide on its shape, and how each shape lies.</summary>
public sealed record BorderCornerData(
    NeigbourCellPosition cornerType, NeigbourCellPosition cornerSubType, BorderLineData inner, BorderLineData outer, BorderLineData flat);
