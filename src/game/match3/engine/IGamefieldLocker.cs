using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Cells that a lesson keeps the player from. Each call replaces what was locked before.</summary>
public interface IGamefieldLocker
{
    void lockCells(List<Cell> cells);

    void lockAllCells();

    void unlockAllCells();

    void lockAllCellsExcept(List<Cell> cells);

    bool isCellLocked(Cell touchedCell);
}
