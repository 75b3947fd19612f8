using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>The glove moves a piece to the next cell, whether that makes a match or not, and sets off no bonus.</summary>
public sealed class UseGloveCommand : FieldCommand<SwitchPair, InGameBoosterCommandReturnValue>
{
    /// <summary>Seconds in which the glove comes down on its piece.</summary>
    public const float DelayToPlayGloveAnimation = 0.5f;

    /// <summary>Seconds that it takes to grip, and again to let go.</summary>
    public const float GRIP_TIME = 0.2f;

    private static readonly CellModifierTypes[] _exceptCellTypes =
        ElementTable.typesWhere(static element => element.room.HasFlag(PieceRoom.Gloves));

    private readonly CellBlockInitiatorInfo _switchEntitiesBlockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Switching);
    private IngredientsFallCheckerComponent _ingredients = null!;

    private LevelModel model => controller.levelModel;

    /// <summary>Whether the neighbour is offered as a place for the piece.</summary>
    public static bool isPossibleToMoveByGlove(Cell? startCell, Cell neighborCell) =>
        startCell?.entity is { } piece && piece.canBeSwiched() && neighborCell.entity?.canBeSwiched() != false
        && !neighborCell.hasAnyModifierExcept(_exceptCellTypes) && !CommonUseMethods.isWallOnPath(startCell, neighborCell);

    /// <summary>Whether a change of places would change nothing.</summary>
    public static bool areAlike(Cell start, Cell destination) =>
        start.hasEntityIdenticalTo(destination)
        || start.hasColoredEntity() && destination.hasColoredEntity() && start.entity!.subtype == destination.entity!.subtype;

    /// <summary>Whether something would move between two neighbours at rest, and be it only there and back.</summary>
    public static bool wouldTry(Cell start, Cell destination) =>
        canExchange(start, destination) && (start.hasEntity() || destination.hasEntity());

    /// <summary>Whether two neighbours at rest would change places, and not look the same afterwards.</summary>
    public static bool wouldMove(Cell start, Cell destination) => wouldTry(start, destination) && !areAlike(start, destination);

    public override void initialize(ILevelController controller)
    {
        name = "USE_GLOVE_COMMAND";
        base.initialize(controller);
        _ingredients = createAndInitComponent<IngredientsFallCheckerComponent>();
    }

    protected override void executeExt(SwitchPair pair, Success success)
    {
        model.activeBonusCounter++;
        if (pair is { startCell: { } start, destinationCell: { } destination } && accepts(start, destination))
            switchGems(success, start, destination);
        else
            endCommand(false, success);
    }

    private static bool isBusy(Cell cell) =>
        cell.getBlockStatus(BlockPurpose.FALLING) || cell.entity.isDestroyed()
        || cell.entity is { behaveComponent.isFalling: true } or { isBonusActive: true };

    private static bool canExchange(Cell start, Cell destination) =>
        !isFixed(start) && !isFixed(destination) && !CommonUseMethods.isWallOnPath(start, destination);

    private static bool isFixed(Cell cell) => cell.entity?.canBeSwiched() == false || cell.isBlockByCellModifier();

    private bool accepts(Cell start, Cell destination)
    {
        if (isBusy(start) || isBusy(destination) || !canExchange(start, destination))
            return false;
        if (areAlike(start, destination))
            playSwitchBackEffect(start, destination);
        return wouldMove(start, destination);
    }

    /// <summary>The pieces are held as after any wrong swap, or the next move would take them over on their way.</summary>
    private void playSwitchBackEffect(Cell start, Cell destination)
    {
        controller.switchView?.showSwitchBack(start, destination);
        start.blockCellForAWhile(_switchEntitiesBlockInitiator, BlockPurpose.ALL, 2 * AnimationParameters.SWITCH_ANIM_TIME);
        destination.blockCellForAWhile(_switchEntitiesBlockInitiator, BlockPurpose.ALL, 2 * AnimationParameters.SWITCH_ANIM_TIME);
    }

    private void switchGems(Success success, Cell start, Cell destination)
    {
        var pieces = (start.entity, destination.entity);
        start.blockCell(_switchEntitiesBlockInitiator, BlockPurpose.ALL);
        destination.blockCell(_switchEntitiesBlockInitiator, BlockPurpose.ALL);
        controller.switchView?.showGloveSwitch(start, destination);
        model.clock.after(DelayToPlayGloveAnimation + 2 * GRIP_TIME + AnimationParameters.SWITCH_ANIM_TIME, () =>
        {
            var areStillThere = pieces == (start.entity, destination.entity);
            if (areStillThere)
            {
                exchange(start, destination);
            }
            else
            {
                // A blast has taken the other piece, and this one was carried for nothing.
                start.entity?.setEntityParentAndStartPosition(start);
                destination.entity?.setEntityParentAndStartPosition(destination);
            }
            start.unblockCell(_switchEntitiesBlockInitiator, BlockPurpose.ALL);
            destination.unblockCell(_switchEntitiesBlockInitiator, BlockPurpose.ALL);
            model.fieldAnalyst.setGameFieldReadyToFill(false);
            endCommand(areStillThere, success);
        });
    }

    private void exchange(Cell start, Cell destination)
    {
        CommonUseMethods.swapEntitiesInCells(start, destination);
        controller.levelHistory.switchHistory.addSwitchPair(start, destination);
        _ingredients.checkIngredientsAfterSwitch([destination, start]);
    }

    private void endCommand(bool isSucess, Success success)
    {
        model.activeBonusCounter--;
        success(new InGameBoosterCommandReturnValue(isSucess, InGameBoosterTypes.GLOVE));
    }
}
