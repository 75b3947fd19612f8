/*
 * Turns each drop in the jar history into one conversion, sends that to as many cells as the
 * drop's fallCount, and empties the history in the same pass.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>All that a jam jar held goes to plain gems, to those on marked cells first.</summary>
public sealed class AddBottleV2BonusesCommand : BaseBottleCommand
{
    protected override CellModifierTypes mark => CellModifierTypes.BOTTLE_V2_TS;

    public override void initialize(ILevelController controller)
    {
        name = "ADD_BOTTLE_V2_BONUSES_COMMAND";
        base.initialize(controller);
    }

    protected override void checkBottleDrops()
    {
        var history = controller.levelHistory.bottleV2DropsHistory;
        foreach (var (bottle, released) in history.getDrops())
            foreach (var drop in released)
                if (findConversion(drop) is { } convert)
                {
                    drops.send(bottle, drop.fallCount, protect(convert));
                    // Spent only after its conversion has been built from copied values.
                    drop.clear();
                }
        history.clearAll();
    }

    /// <summary>What a drop does to its cell; null for one that is spent or does nothing.</summary>
    private Action<Cell>? findConversion(BottleV2Drop drop)
    {
        var pool = controller.entityPool;
        // Read into locals because the conversions run on landing, after the drop has been
        // cleared. A gradation of 0 is passed on as 1.
        var (bonus, color, type, gradation) = (drop.bonusType, drop.gemColor, (EntityTypes)drop.entityTypes, Math.Max(1, drop.gradation));
        // The first case that fits wins: a drop with both a bonus and a colour lands as the bonus.
        if (bonus is > (int)BonusTypes.NONE and < (int)BonusTypes.MAX)
            return cell => pool.tryToModifyCellEntityAsBonus(cell, bonus);
        if (color is > (int)GemColors.NONE and < (int)GemColors.MAX)
            return cell => pool.tryToModifyCellEntity(cell, color);
        // Ice is added to the piece that waits in the cell, and only when ICE is the sole
        // modifier.
        if (drop.entityModifiers == (int)EntityModifierTypes.ICE)
            return cell => pool.addIceToEntity(cell.entity!, gradation).updateView();
        // The colour of a ball is drawn inside the lambda, so each landing draws its own; a
        // colorLimit of 5 gives range(1, 6).
        return type switch
        {
            EntityTypes.INGREDIENT or EntityTypes.COOKIE or EntityTypes.NUT or EntityTypes.ADDITIONAL_MOVES =>
                cell => pool.tryToModifyCellEntity(cell, type, gradation),
            EntityTypes.BALL => cell => pool.modifyEntityTo(cell.entity!, type, model.chance.range(1, model.colorLimit + 1), gradation),
            _ => null,
        };
    }
}
