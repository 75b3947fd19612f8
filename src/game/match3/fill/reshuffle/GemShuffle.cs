using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Reshuffle;

/// <summary>The steps of a shuffle: lifts the plain pieces off, plants a move, and spreads the others so that none stand three in a row.</summary>
public sealed class GemShuffle
{
    /// <summary>Pieces of one colour that a move needs.</summary>
    private const int MIN_COLOR_VALUE = 3;

    private readonly ILevelController _controller;
    private readonly LevelModel _model;
    private readonly CellModifierTypes[] _exceptCellTypes;
    private readonly GFF_Shuffler _shuffler = new();

    /// <summary>Places whose pieces have been lifted and that have none yet.</summary>
    private readonly List<GridPosition> _freePositions = [];

    /// <summary>The lifted pieces by colour, in the order in which the level first met the colours.</summary>
    private readonly Dictionary<GemColors, Queue<Entity>> _pieces = [];

    /// <param name="controller">The level.</param>
    /// <param name="exceptCellTypes">Elements that don't hold a piece in place.</param>
    public GemShuffle(ILevelController controller, CellModifierTypes[] exceptCellTypes)
    {
        _controller = controller;
        _model = controller.levelModel;
        _exceptCellTypes = exceptCellTypes;
        _shuffler.init(controller);
    }

    /// <summary>Takes the plain pieces out of their cells, and names those.</summary>
    public List<Cell> liftPieces()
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
        return _freePositions.ConvertAll(position => _model.getCell(position)!);
    }

    /// <summary>The first colour with enough lifted pieces for a move, or none.</summary>
    public GemColors findColorForMove() => _pieces.Keys.FirstOrDefault(color => _pieces[color].Count >= MIN_COLOR_VALUE, GemColors.NONE);

    /// <summary>The first colour that has enough together with those that stay in place, or none.</summary>
    public GemColors findColorWithFixedPieces() =>
        _pieces.Keys.FirstOrDefault(color => 1 + _model.getAllCells().Count(cell => getColor(cell) == color) >= MIN_COLOR_VALUE, GemColors.NONE);

    /// <summary>Plants a move of a colour, or else a finished shape.</summary>
    public bool tryToCreateCombination(GemColors color)
    {
        if (color == GemColors.NONE)
            return false;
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

    public void placeLeftPieces()
    {
        for (var i = _freePositions.Count - 1; i >= 0; i--)
            placePiece(getNeededColor(_freePositions[i]), _freePositions[i]);
    }

    private void place(GemColors color, GridPosition start, GridPosition[] offsets)
    {
        placePiece(color, start);
        foreach (var offset in offsets)
            placePiece(color, start + offset);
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
        _controller.reshuffleView?.movePiece(entity, cell, AnimationParameters.SHUFFLE_ANIM_TIME);
        _freePositions.Remove(position);
    }
}
