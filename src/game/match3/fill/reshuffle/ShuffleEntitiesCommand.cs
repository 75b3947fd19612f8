/*
 * Runs one shuffle from blocking the field to reporting the result. executeExt blocks the cells
 * and passes on to startLogicalReshuffle, at once or when the view calls back. That method lifts
 * the pieces, tries to plant a move, places the rest and, after the animation time, leads to end,
 * which unblocks the cells and reports. initialize must come first, as it sets the model and the
 * shuffler. The state of the last planted shuffle outlives a run, so that repeats show.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Reshuffle;

/// <summary>Shuffles a field on which no move is left. Reports whether a move could be planted.</summary>
public sealed class ShuffleEntitiesCommand : FieldCommand<Nothing, bool>
{
    /// <summary>Nothing here is random, so a field that comes back unchanged would be shuffled for ever.</summary>
    private const int MAX_FRUITLESS_SHUFFLES = 2;

    /// <summary>Elements that don't hold a piece in place.</summary>
    private static readonly CellModifierTypes[] _exceptCellTypes = ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Reshuffles));

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Shuffle);

    private (int move, int matches) _lastShuffledAt = (int.MinValue, 0);
    private int _fruitlessShuffles;
    private LevelModel _model = null!;
    private GemShuffle _shuffle = null!;

    public override void initialize(ILevelController controller)
    {
        name = "ShuffleEntities";
        base.initialize(controller);
        _model = controller.levelModel;
        _shuffle = new GemShuffle(controller, _exceptCellTypes);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        blockGamefield(true);
        if (controller.reshuffleView is { } view)
            view.showNoMovesLabel(() => startLogicalReshuffle(success));
        else
            startLogicalReshuffle(success);
    }

    private void startLogicalReshuffle(Success success)
    {
        _shuffle.liftPieces();
        var color = _shuffle.findColorForMove() is not GemColors.NONE and var lifted ? lifted : _shuffle.findColorWithFixedPieces();
        // The repeat check runs only once a combination has been planted; a failed attempt leaves
        // its counter as it was.
        var isSuccess = _shuffle.tryToCreateCombination(color) && !isGoingRoundInCircles();
        _shuffle.placeLeftPieces();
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

    /// <summary>
    /// The first shuffle at a given move index and match count sets the counter to 0, the second
    /// makes it 1, and the third makes it 2, which reaches the limit and turns the result to false.
    /// A change in either number starts again at 0.
    /// </summary>
    private bool isGoingRoundInCircles()
    {
        var now = (controller.levelHistory.currentMoveIndex, _model.matchesMade);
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
}
