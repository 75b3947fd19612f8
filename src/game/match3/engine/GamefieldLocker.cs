/*
 * Holds locks as positions, not cell objects, so a lock applies to whichever cell has that
 * position. Both list methods empty the set before filling it.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Locked places of the running level's field.</summary>
public sealed class GamefieldLocker(Func<LevelModel> getLeveModel) : IGamefieldLocker
{
    private readonly HashSet<GridPosition> _lockedCells = [];

    public void lockCells(List<Cell> cells)
    {
        _lockedCells.Clear();
        foreach (var cell in cells)
            _lockedCells.Add(cell.positionInModel);
    }

    public void lockAllCells() => lockAllCellsExcept([]);

    public void unlockAllCells() => _lockedCells.Clear();

    public void lockAllCellsExcept(List<Cell> cells)
    {
        _lockedCells.Clear();
        // The model is fetched anew on each call; an empty exception list locks its whole field.
        foreach (var cell in getLeveModel().getAllCells())
            if (!cells.Contains(cell))
                _lockedCells.Add(cell.positionInModel);
    }

    public bool isCellLocked(Cell touchedCell) => _lockedCells.Contains(touchedCell.positionInModel);
}
