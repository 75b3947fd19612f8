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
            if (bonus != BonusTypes.NONE && RandomCells.getRandomCellForEndGameBooster(controller.levelModel) is { } cell)
                controller.entityPool.tryToModifyCellEntityAsBonus(cell, (int)bonus);
        success(default);
    }
}
