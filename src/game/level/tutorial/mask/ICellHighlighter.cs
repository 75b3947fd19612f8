using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>Darkens the field except for some cells.</summary>
public interface ICellHighlighter
{
    void highlightCells(List<Cell> cellList);

    void disableHighlight();

    void initialize(ILevelController levelController);
}
