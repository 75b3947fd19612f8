using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Matching.Moves;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Reshuffle;

/// <summary>
/// Finds a place for a move, or for a finished bonus shape, among the cells whose pieces have been lifted off. It only answers;
/// whoever asks places the pieces.
/// </summary>
public sealed class GFF_Shuffler
{
    private readonly WallInCombinationChecker _wallChecker = new();
    private readonly ReadyPatternsHolder _readyPatterns = new();
    private LevelModel _model = null!;

    public void init(ILevelController controller)
    {
        _model = controller.levelModel;
        _wallChecker.initialize(controller);
        _readyPatterns.init();
    }

    /// <summary>The first move that fits around a start cell, or none.</summary>
    public PossibleCombination? tryToCreatePotentialCombinationOnShuffle(int column, int row, List<GridPosition> freePositions)
    {
        foreach (var turns in PossiblePatternsHolder.getAllMatch3CombinationPattern().Values)
            foreach (var move in turns.Values)
                if (fits(move, (column, row), freePositions))
                    return move;
        return null;
    }

    /// <summary>The other cells of the first finished shape that fits around a start cell, or none.</summary>
    public GridPosition[]? tryToCreateReadyCombinationOnShuffle(int column, int row, List<GridPosition> freePositions)
    {
        foreach (var shapes in _readyPatterns.getCopyOfAllPatterns().Values)
            foreach (var turns in shapes.Values)
                foreach (var offsets in turns.Values)
                    if (Array.TrueForAll(offsets, offset => isFree((column, row) + offset, freePositions, false)))
                        return offsets;
        return null;
    }

    private bool fits(PossibleCombination move, GridPosition start, List<GridPosition> freePositions)
    {
        var to = start + move.switchPosition;
        if (!isUsable(to, true) || move.indexOfNeibourSwitch == -1 && hasWall(to, start))
            return false;
        for (var i = 0; i < move.neighbors.Length; i++)
        {
            var position = start + move.neighbors[i];
            var isMoving = i == move.indexOfNeibourSwitch;
            if (!isFree(position, freePositions, isMoving) || isMoving && hasWall(to, position))
                return false;
        }
        return true;
    }

    private bool isFree(GridPosition position, List<GridPosition> freePositions, bool checkSwitch) =>
        freePositions.Contains(position) && isUsable(position, checkSwitch) && _model.getCell(position)!.entity == null;

    private bool isUsable(GridPosition position, bool checkSwitch) =>
        _model.getCell(position) is { } cell && !cell.isBlockByCellModifier() && !cell.isGemGenerationBlocker()
        && (cell.entity is not { } entity || entity.isGem() && (!checkSwitch || entity.canBeSwiched()));

    private bool hasWall(GridPosition to, GridPosition from) => _wallChecker.hasWallBetween(to.x, to.y, from.x, from.y, _model);
}
