using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>Sends what broken bottles held to plain gems, which wait in their cells and become it when it lands.</summary>
public abstract class BaseBottleCommand : BaseCommand
{
    /// <summary>Cells a second.</summary>
    public const float speed = 5;

    /// <summary>Seconds before a drop sets out.</summary>
    public const float delay = 0.2f;

    private readonly CellBlockInitiatorInfo _blockInitiator = new(CellBlockInitiatorInfo.BlockedBy.Bottle);

    protected LevelModel model => controller.levelModel;

    protected abstract void checkBottleDrops();

    protected override void executeExt(object? data, Success success)
    {
        checkBottleDrops();
        success(null);
    }

    protected void startConvertingCellToBonus(Cell bottle, Cell target, Action<Cell> convert)
    {
        target.blockCell(_blockInitiator, BlockPurpose.ALL);
        model.fieldAnalyst.setGameFieldReadyToFill(false);
        controller.elementView?.flyDrop(bottle, target);
        model.clock.after(delay + Landings.distance(bottle, target) / speed, () => land(target, convert));
    }

    private void land(Cell target, Action<Cell> convert)
    {
        if (Landings.canChange(target))
        {
            convert(target);
            target.entity!.setAsImmuneForDamageForAWhile(controller.gameParameters.getFloatValue(GameParametersKeys.IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME));
            controller.elementView?.showPieceChanged(target);
        }
        target.unblockCell(_blockInitiator, BlockPurpose.ALL);
    }
}
