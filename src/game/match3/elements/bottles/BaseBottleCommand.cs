using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>Sends what broken bottles held to plain gems, which wait in their cells and become it when it lands.</summary>
public abstract class BaseBottleCommand : FieldCommand<Nothing, Nothing>
{
    /// <summary>Cells a second.</summary>
    public const float speed = 5;

    /// <summary>Seconds before a drop sets out.</summary>
    public const float delay = 0.2f;

    protected LevelModel model => controller.levelModel;

    protected Deliveries drops { get; private set; } = null!;

    /// <summary>What the level has put into the cells to which drops fly first.</summary>
    protected virtual CellModifierTypes mark => CellModifierTypes.NONE;

    public override void initialize(ILevelController controller)
    {
        base.initialize(controller);
        drops = new Deliveries(model, CellBlockInitiatorInfo.BlockedBy.Bottle, mark, flyDrop);
    }

    protected abstract void checkBottleDrops();

    protected override void executeExt(Nothing data, Success success)
    {
        checkBottleDrops();
        success(default);
    }

    /// <summary>The blast that has broken the bottle must not strike what came out of it.</summary>
    protected Action<Cell> protect(Action<Cell> convert) => target =>
    {
        convert(target);
        target.entity!.setAsImmuneForDamageForAWhile(
            controller.gameParameters.getFloatValue(GameParametersKeys.IMMUNE_TO_DAMAGE_AFTER_CONVERT_TIME));
        controller.elementView?.showPieceChanged(target);
    };

    private float flyDrop(Cell bottle, Cell target)
    {
        controller.elementView?.flyDrop(bottle, target);
        return delay + Landings.distance(bottle, target) / speed;
    }
}
