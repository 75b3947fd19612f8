using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Knows which cells have changed between two looks at the field.</summary>
public interface IGamefieldStateHistory
{
    List<GridPosition> getListUpdatedCells();

    /// <summary>Compares the cells with what they were at the last call, and remembers them as they are.</summary>
    void rememberAndCompareFieldState(Cell[] allCells);
}
