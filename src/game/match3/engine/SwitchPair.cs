using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>One swap, with the colours that stood in its cells once it was made. Either cell can be missing.</summary>
public readonly record struct SwitchPair(
    Cell? startCell, GemColors startCellGemColor, Cell? destinationCell, GemColors destinationCellGemColor)
{
    public SwitchPair(Cell? startCell, Cell? destinationCell)
        : this(startCell, colorIn(startCell), destinationCell, colorIn(destinationCell))
    {
    }

    private static GemColors colorIn(Cell? cell) => cell?.entity?.gemColor ?? GemColors.NONE;
}
