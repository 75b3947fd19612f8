/*
 * Launches each bonus in the bottle history at a randomly picked landing cell, and stops with the
 * history kept as soon as no cell is left, so that a later run goes on with the drops not yet
 * marked as spent.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>The bonuses of bottles go to any plain gems. Those that find none wait for a later step.</summary>
public sealed class AddBottleBonusesCommand : BaseBottleCommand
{
    public override void initialize(ILevelController controller)
    {
        name = "ADD_BOTTLE_BONUSES_COMMAND";
        base.initialize(controller);
    }

    protected override void checkBottleDrops()
    {
        var history = controller.levelHistory.bottleDropsHistory;
        foreach (var (bottle, released) in history.getDrops())
            foreach (var drop in released)
                if (drop.bonusTypeProp is > BonusTypes.NONE and < BonusTypes.MAX && !tryToLaunch(bottle, drop))
                    return;
        history.clearAll();
    }

    private bool tryToLaunch(Cell bottle, BottleDrop drop)
    {
        if (Landings.findCells(model) is not { Count: > 0 } cells)
            return false;
        // Copied because the conversion runs on landing, when the drop itself has already been set
        // to NONE.
        var bonus = drop.bonusType;
        drops.launch(bottle, model.chance.pick(cells), protect(cell => controller.entityPool.tryToModifyCellEntityAsBonus(cell, bonus)));
        drop.bonusType = (int)BonusTypes.NONE;
        return true;
    }
}
