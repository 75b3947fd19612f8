using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Reshuffle;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Boosters;

/// <summary>
/// The dice shuffles the plain pieces so that there is a move, and turns one into a bomb. No button starts it, and nothing is
/// spent for it.
/// </summary>
public sealed class DiceCommand : FieldCommand<Nothing, InGameBoosterCommandReturnValue>
{
    private static readonly CellModifierTypes[] _exceptCellTypes =
        [.. ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Reshuffles)), GENERATOR, SPAWNER];

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Shuffle);

    public override void initialize(ILevelController controller)
    {
        name = "ShuffleEntities";
        base.initialize(controller);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        var shuffle = new GemShuffle(controller, _exceptCellTypes);
        var cells = shuffle.liftPieces();
        if (cells.Count == 0)
        {
            endCommand(false, success);
            return;
        }
        controller.reshuffleView?.playShuffleSound();
        var isShuffleSucess = shuffle.tryToCreateCombination(shuffle.findColorForMove());
        shuffle.placeLeftPieces();
        foreach (var cell in cells)
            cell.blockCell(_blockInitiator, BlockPurpose.ALL);
        controller.levelModel.clock.after(AnimationParameters.SHUFFLE_ANIM_TIME, () =>
        {
            foreach (var cell in cells)
                cell.unblockCell(_blockInitiator, BlockPurpose.ALL);
            if (RandomCells.getRandomCellForBonus(controller.levelModel) is { } place)
                new BonusSpawner(controller).spawnBonuses(place, BonusTypes.BOMB, null);
            endCommand(isShuffleSucess, success);
        });
    }

    /// <summary>The dice has no kind of its own, and nobody reads the one that its result carries.</summary>
    private static void endCommand(bool isSucess, Success success) =>
        success(new InGameBoosterCommandReturnValue(isSucess, InGameBoosterTypes.HAMMER));
}
