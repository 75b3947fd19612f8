using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Turns any plain piece into the bonus that a tester asks for.</summary>
public sealed class AddDebugBonusRandomlyCommand : FieldCommand<BonusTypes, Nothing>
{
    public override void initialize(ILevelController controller)
    {
        name = "AddBonus";
        base.initialize(controller);
    }

    protected override BonusTypes take(object? data) => data is int kind ? (BonusTypes)kind : base.take(data);

    protected override void executeExt(BonusTypes kind, Success success)
    {
        controller.entityPool.tryToModifyCellEntityAsBonus(RandomCells.getRandomCellForEndGameBooster(controller.levelModel), (int)kind);
        success(default);
    }
}
