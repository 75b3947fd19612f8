using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Turns any plain piece into the bonus that a tester asks for.</summary>
public sealed class AddDebugBonusRandomlyCommand : BaseCommand
{
    public override void initialize(ILevelController controller)
    {
        name = "AddBonus";
        base.initialize(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        if (data is BonusTypes or int)
            controller.entityPool.tryToModifyCellEntityAsBonus(RandomCells.getRandomCellForEndGameBooster(controller.levelModel), (int)data);
        success(null);
    }
}
