/*
 * Compares each cell's falling block and piece with the values stored at the previous look, then
 * overwrites them. The list and the dictionary share the same state objects: the list gives order
 * and a quick match by index, the dictionary finds a cell whose index has shifted. The changed
 * flags last until the next look, so reading them does not reset them.
 */
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>Keeps one state for each cell: the one at the last look.</summary>
public sealed class GamefieldStateHistory : IGamefieldStateHistory
{
    private readonly List<CellState> _cellsState = [];
    private readonly Dictionary<GridPosition, CellState> _byPosition = [];

    public List<GridPosition> getListUpdatedCells()
    {
        var updated = new List<GridPosition>();
        foreach (var state in _cellsState)
            if (state.changed)
                updated.Add(state.position);
        return updated;
    }

    public void rememberAndCompareFieldState(Cell[] allCells)
    {
        for (var i = 0; i < allCells.Length; i++)
        {
            var cell = allCells[i];
            // The cells nearly always come in the order of the last look.
            if (i < _cellsState.Count && _cellsState[i].position == cell.positionInModel)
                _cellsState[i].take(cell);
            else if (!_byPosition.TryGetValue(cell.positionInModel, out var state))
            {
                state = new CellState(cell.positionInModel);
                _byPosition.Add(cell.positionInModel, state);
                _cellsState.Add(state);
                state.take(cell);
                // A first look has nothing to compare with; without this reset, a new cell holding
                // a piece would count as changed against the default values.
                state.changed = false;
            }
            else
            {
                state.take(cell);
            }
        }
    }

    public void clear()
    {
        _cellsState.Clear();
        _byPosition.Clear();
    }

    private sealed class CellState(GridPosition position)
    {
        public readonly GridPosition position = position;
        public bool changed;
        private bool _blockedForAction;
        /// <summary>
        /// The exists flag tells an empty cell, which is all defaults, from a resting piece of type
        /// 0 and subtype 0.
        /// </summary>
        private (bool exists, int type, int subtype, bool isFalling) _entity;

        public void take(Cell cell)
        {
            var blocked = cell.getBlockStatus(BlockPurpose.FALLING);
            var entity = cell.entity is { } piece ? (true, piece.type, piece.subtype, piece.behaveComponent.isFalling) : default;
            changed = blocked != _blockedForAction || entity != _entity;
            _blockedForAction = blocked;
            _entity = entity;
        }
    }
}
