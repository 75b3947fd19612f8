using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>
/// The hammer breaks the walls around one cell and strikes what lies on top in it: a cover, an element, the piece or the floor.
/// </summary>
public sealed class UseHammerCommand : FieldCommand<Cell, InGameBoosterCommandReturnValue>
{
    private const BlockPurpose HOLD = BlockPurpose.FALLING | BlockPurpose.SWITCHING;

    /// <summary>The blows that elements take, in the order in which the hammer looks for them: the floor comes last.</summary>
    private static readonly (HammerDamageType blow, ulong elements)[] _blows =
    [
        .. Enum.GetValues<HammerDamageType>()
            .OrderBy(static blow => blow == HammerDamageType.LOWER_LAYER_MODIFIER)
            .Select(static blow => (blow, elements: ElementTable.maskOf(element => element.hammer == blow)))
            .Where(static entry => entry.elements != 0),
    ];

    private readonly ObstaclesHelper _obstacleHelper = new();
    private readonly CellBlockInitiatorInfo _cellBlockInitiator = new(CellBlockInitiatorInfo.BlockedBy.InGameBooster);

    /// <summary>Whether there is something in the cell that a blow would break.</summary>
    public static bool wouldStrike(Cell cell) => !cell.isHidden() && findDamage(cell) != null;

    public override void initialize(ILevelController controller)
    {
        name = "USE_HAMMER_COMMAND";
        base.initialize(controller);
        _obstacleHelper.initialize(controller);
    }

    protected override void executeExt(Cell cell, Success success) =>
        success(new InGameBoosterCommandReturnValue(!cell.getBlockStatus(BlockPurpose.FALLING) && strike(cell), InGameBoosterTypes.HAMMER));

    private static HammerDamageType? findDamage(Cell cell)
    {
        var piece = cell.entity is { behaveComponent.isFalling: false } resting && !resting.isDestroyed() ? resting : null;
        return piece != null && piece.hasAnyModifier()
            ? HammerDamageType.ENTITY_MODIFIER
            : findElementDamage(cell) ?? findPieceDamage(piece);
    }

    private static HammerDamageType? findElementDamage(Cell cell)
    {
        foreach (var (blow, elements) in _blows)
            if ((cell.modifiersHash & elements) != 0 && (blow != HammerDamageType.LOWER_LAYER_MODIFIER || !cell.hasEntity()))
                return cell.getHigestModifier() is { isRemnant: true } ? null : blow;
        return null;
    }

    private static HammerDamageType? findPieceDamage(Entity? piece) => piece?.entityType switch
    {
        EntityTypes.GEM => HammerDamageType.GEM,
        EntityTypes.BALL => HammerDamageType.BALL,
        EntityTypes.COOKIE => HammerDamageType.COOKIE,
        EntityTypes.NUT => HammerDamageType.NUT,
        // A bonus that has just been made can't be set off yet, and the hammer would be spent on nothing.
        EntityTypes.BONUS when piece is { bonusType: not BonusTypes.NONE, isBonusActive: false, behaveComponent.isImmuneForDamage: false }
            => HammerDamageType.BONUS,
        EntityTypes.ADDITIONAL_MOVES => HammerDamageType.ADDITIONAL_MOVES,
        EntityTypes.RING_BOX or EntityTypes.NO_RING_BOX => HammerDamageType.RING_BOX,
        _ => null,
    };

    private bool strike(Cell cell)
    {
        var model = controller.levelModel;
        cell.blockCell(_cellBlockInitiator, HOLD);
        model.fieldAnalyst.setGameFieldReadyToFill(false);
        model.activeBonusCounter++;
        var hasStruck = !cell.isHidden() && smash(cell);
        cell.unblockCell(_cellBlockInitiator, HOLD);
        model.activeBonusCounter--;
        return hasStruck;
    }

    private bool smash(Cell cell)
    {
        CommonUseMethods.removeWallsAround(cell);
        if (findDamage(cell) is not { } damage)
            return false;
        cell.tryToDamageByHammer(damage);
        if (damage == HammerDamageType.BONUS)
            controller.commandFlowController.activateBonusByInGameBooster(cell);
        else if (cell.entity.isDestroyed())
            cell.setDestroyEffectGem(false);
        _obstacleHelper.tryToRemoveHiddenStatue();
        _obstacleHelper.tryToRemoveSpecialItem();
        return true;
    }
}
