using Velmora.Game.Level.Tutorial.Mask;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Level.Boosters;

/// <summary>The two taps of the glove: the first takes a piece and shows where it may go, the second says where.</summary>
public sealed class GloveChoice(ICellHighlighter? cellsHighlighter)
{
    private Cell? _first;
    private bool _isMaskShown;

    /// <returns>The first cell, when this tap has completed a move.</returns>
    public Cell? tap(Cell cell, bool showsMask)
    {
        if (_first is { } first)
        {
            clear();
            return findPlaces(first).Contains(cell) ? first : null;
        }
        if (findPlaces(cell) is not { Count: > 0 } places)
            return null;
        _first = cell;
        cell.setSelected(true);
        _isMaskShown = showsMask;
        if (showsMask)
            cellsHighlighter?.highlightCells([.. places, cell]);
        return null;
    }

    public void clear()
    {
        if (_first is { levelModel.isFieldCreated: true })
            _first.setSelected(false);
        if (_isMaskShown)
            cellsHighlighter?.disableHighlight();
        (_first, _isMaskShown) = (null, false);
    }

    /// <summary>The neighbours that are offered as a place for the piece of a cell.</summary>
    public static List<Cell> findPlaces(Cell cell) =>
        cell.levelModel.getNeighborCells(cell.positionInModel, false, false)
            .FindAll(neighbour => UseGloveCommand.isPossibleToMoveByGlove(cell, neighbour)
                && BoosterAim.wouldAct(InGameBoosterTypes.GLOVE, cell, neighbour));
}
