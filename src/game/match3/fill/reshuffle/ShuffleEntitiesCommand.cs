using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Reshuffle;

/// <summary>
/// Shuffles a field on which no move is left: lifts the plain pieces off, plants a move, and spreads the others so that none
/// stand three in a row. Reports whether a move could be planted.
/// </summary>
public sealed class ShuffleEntitiesCommand : BaseCommand
{
    /// <summary>Pieces of one colour that a move needs.</summary>
    private const int MIN_COLOR_VALUE = 3;

    /// <summary>Nothing here is random, so a field that comes back unchanged would be shuffled for ever.</summary>
    private const int MAX_FRUITLESS_SHUFFLES = 2;

    /// <summary>Elements that don't hold a piece in place.</summary>
    private static readonly CellModifierTypes[] _exceptCellTypes =
    [
        CellModifierTypes.PORTAL, CellModifierTypes.HIDDEN_STATUE, CellModifierTypes.FALL_DOOR, CellModifierTypes.INGREDIENT_CATCH,
        CellModifierTypes.TILES, CellModifierTypes.PARQUET, CellModifierTypes.GRASS, CellModifierTypes.SPECIAL_ITEM,
    ];

    private readonly GFF_Shuffler _shuffler = new();
    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Shuffle);

    /// <summary>Places whose pieces have been lifted and that have none yet.</summary>
    private readonly List<GridPosition> _freePositions = [];

    /// <summary>The lifted pieces by colour, in the order in which the level first met the colours.</summary>
    private readonly Dictionary<GemColors, Queue<Entity>> _pieces = [];

    private (int move, int matches) _lastShuffledAt = (int.MinValue, 0);
    private int _fruitlessShuffles;
    private LevelModel _model = null!;

    public override void initialize(ILevelController controller)
    {
        name = "ShuffleEntities";
        base.initialize(controller);
        _model = controller.levelModel;
        _shuffler.init(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        blockGamefield(true);
        if (controller.reshuffleView is { } view)
            view.showNoMovesLabel(() => startLogicalReshuffle(success));
        else
            startLogicalReshuffle(success);
    }

    private void startLogicalReshuffle(Success success)
    {
        liftPieces();
        var color = chooseColorForNeededPossibleCombination();
        var isSuccess = color != GemColors.NONE && tryToCreateCombination(color) && !isGoingRoundInCircles();
        placeLeftPieces();
        _model.clock.after(AnimationParameters.SHUFFLE_ANIM_TIME, () =>
        {
            if (controller.reshuffleView is { } view)
                view.endReshuffle(isSuccess, () => end(success, isSuccess));
            else
                end(success, isSuccess);
        });
    }

    private void end(Success success, bool isSuccess)
    {
        blockGamefield(false);
        success(isSuccess);
    }

    private bool isGoingRoundInCircles()
    {
        var now = (controller.levelHistory.currentMoveIndex, controller.matchesInARow);
        _fruitlessShuffles = now == _lastShuffledAt ? _fruitlessShuffles + 1 : 0;
        _lastShuffledAt = now;
        return _fruitlessShuffles >= MAX_FRUITLESS_SHUFFLES;
    }

    private void blockGamefield(bool block)
    {
        foreach (var cell in _model.getAllCells())
            if (block)
                cell.blockCell(_blockInitiator, BlockPurpose.ALL);
            else
                cell.unblockCell(_blockInitiator, BlockPurpose.ALL);
    }

    private void liftPieces()
    {
        foreach (var cell in _model.getAllCells())
        {
            if (cell.entity is not { } entity || !entity.canShuffle() || cell.hasAnyModifierExcept(_exceptCellTypes))
                continue;
            _freePositions.Add(cell.positionInModel);
            if (!_pieces.TryGetValue(entity.gemColor, out var pieces))
                _pieces.Add(entity.gemColor, pieces = new Queue<Entity>());
            pieces.Enqueue(entity);
            cell.entity = null;
        }
    }

    /// <summary>The first colour with enough lifted pieces; else one that has enough together with those that stay in place.</summary>
    private GemColors chooseColorForNeededPossibleCombination()
    {
        foreach (var (color, pieces) in _pieces)
            if (pieces.Count >= MIN_COLOR_VALUE)
                return color;
        foreach (var color in _pieces.Keys)
            if (1 + _model.getAllCells().Count(cell => getColor(cell) == color) >= MIN_COLOR_VALUE)
                return color;
        return GemColors.NONE;
    }

    private bool tryToCreateCombination(GemColors color)
    {
        foreach (var start in _freePositions)
            if (_shuffler.tryToCreatePotentialCombinationOnShuffle(start.x, start.y, _freePositions) is { } move)
            {
                place(color, start, move.neighbors);
                return true;
            }
        foreach (var start in _freePositions)
            if (_shuffler.tryToCreateReadyCombinationOnShuffle(start.x, start.y, _freePositions) is { } offsets)
            {
                place(color, start, offsets);
                return true;
            }
        return false;
    }

    private void place(GemColors color, GridPosition start, GridPosition[] offsets)
    {
        placePiece(color, start);
        foreach (var offset in offsets)
            placePiece(color, start + offset);
    }

    private void placeLeftPieces()
    {
        for (var i = _freePositions.Count - 1; i >= 0; i--)
            placePiece(getNeededColor(_freePositions[i]), _freePositions[i]);
    }

    /// <summary>The colour with the most pieces left that doesn't already stand twice in a row beside the place.</summary>
    private GemColors getNeededColor(GridPosition position)
    {
        var excluded = 0u;
        foreach (var offsets in _model.fieldAnalyst.twoNeighboursFromCurrentCell.Values)
            if (getColor(_model.getCell(position + offsets[0])) is var color and not GemColors.NONE
                && color == getColor(_model.getCell(position + offsets[1])))
                excluded |= 1u << (int)color;
        var needed = getMostFrequentColor(excluded);
        return needed != GemColors.NONE ? needed : getMostFrequentColor(0);
    }

    private GemColors getMostFrequentColor(uint excluded)
    {
        var best = GemColors.NONE;
        var most = 0;
        foreach (var (color, pieces) in _pieces)
            if (pieces.Count > most && (excluded >> (int)color & 1) == 0)
                (best, most) = (color, pieces.Count);
        return best;
    }

    private static GemColors getColor(Cell? cell) => cell?.entity is { } entity && entity.canBeMached() ? entity.gemColor : GemColors.NONE;

    /// <summary>Gives a place a piece of that colour, if one is left.</summary>
    private void placePiece(GemColors color, GridPosition position)
    {
        if (!_pieces.TryGetValue(color, out var pieces) || !pieces.TryDequeue(out var entity))
            return;
        var cell = _model.getCell(position)!;
        cell.entity = entity;
        controller.reshuffleView?.movePiece(entity, cell, AnimationParameters.SHUFFLE_ANIM_TIME);
        _freePositions.Remove(position);
    }
}
