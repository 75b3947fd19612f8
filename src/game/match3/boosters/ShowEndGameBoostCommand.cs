using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Boosters;

/// <summary>Puts the bonuses of a bought pack of moves onto the field. One that finds no place is left out.</summary>
public sealed class ShowEndGameBoostCommand : FieldCommand<BonusTypes[], Nothing>
{
    public override void initialize(ILevelController controller)
    {
        name = "EndGameBoosts";
        base.initialize(controller);
    }

    protected override void executeExt(BonusTypes[] bonuses, Success success)
    {
        foreach (var bonus in bonuses)
            if (bonus != BonusTypes.NONE && findCell() is { } cell)
                controller.entityPool.tryToModifyCellEntityAsBonus(cell, (int)bonus);
        success(default);
    }

    /// <summary>Where only pinwheels are left that a goal collects, the bonus takes one of them, which counts.</summary>
    private Cell? findCell()
    {
        if (RandomCells.getRandomCellForEndGameBooster(controller.levelModel) is { } cell)
            return cell;
        var pinwheel = Array.Find(controller.levelModel.getAllCells(),
            static cell => cell.isIrreplaceable() && cell.entity!.canShuffle() && !cell.isHidden());
        pinwheel?.destroyEntity();
        return pinwheel;
    }
}
