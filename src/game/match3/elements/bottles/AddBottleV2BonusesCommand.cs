using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements.Bottles;

/// <summary>All that a jam jar held goes to plain gems, to those on marked cells first.</summary>
public sealed class AddBottleV2BonusesCommand : BaseBottleCommand
{
    public override void initialize(ILevelController controller)
    {
        name = "ADD_BOTTLE_V2_BONUSES_COMMAND";
        base.initialize(controller);
    }

    /// <summary>
    /// While a wave holds the whole field no gem is free, and a goal may count on what the jar held: so it waits for room as
    /// long as the field moves. What finds no gem on a field at rest is lost.
    /// </summary>
    protected override void checkBottleDrops()
    {
        var history = controller.levelHistory.bottleV2DropsHistory;
        foreach (var (bottle, drops) in history.getDrops())
            foreach (var drop in drops)
                if (!tryToLaunch(bottle, drop))
                    return;
        history.clearAll();
    }

    private bool tryToLaunch(Cell bottle, BottleV2Drop drop)
    {
        if (findConversion(drop) is not { } convert)
            return true;
        var targets = Landings.chooseCells(model, CellModifierTypes.BOTTLE_V2_TS, drop.fallCount);
        if (targets.Count < drop.fallCount && !model.fieldAnalyst.checkGameFieldIsReadyToFill(model))
            return false;
        foreach (var target in targets)
            startConvertingCellToBonus(bottle, target, convert);
        drop.clear();
        return true;
    }

    /// <summary>What a drop does to its cell; null for one that is spent or does nothing.</summary>
    private Action<Cell>? findConversion(BottleV2Drop drop)
    {
        var pool = controller.entityPool;
        var (bonus, color, type, gradation) = (drop.bonusType, drop.gemColor, (EntityTypes)drop.entityTypes, Math.Max(1, drop.gradation));
        if (bonus is > (int)BonusTypes.NONE and < (int)BonusTypes.MAX)
            return cell => pool.tryToModifyCellEntityAsBonus(cell, bonus);
        if (color is > (int)GemColors.NONE and < (int)GemColors.MAX)
            return cell => pool.tryToModifyCellEntity(cell, color);
        if (drop.entityModifiers == (int)EntityModifierTypes.ICE)
            return cell => pool.addIceToEntity(cell.entity!, gradation).updateView();
        return type switch
        {
            EntityTypes.INGREDIENT or EntityTypes.COOKIE or EntityTypes.NUT or EntityTypes.ADDITIONAL_MOVES => cell => pool.tryToModifyCellEntity(cell, type, gradation),
            EntityTypes.BALL => cell => pool.modifyEntityTo(cell.entity!, type, model.chance.range(1, model.colorLimit + 1), gradation),
            _ => null,
        };
    }
}
