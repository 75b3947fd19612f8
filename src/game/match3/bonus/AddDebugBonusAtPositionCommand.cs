using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Turns a piece into what a tester asks for.</summary>
public sealed class AddDebugBonusAtPositionCommand : FieldCommand<DebugBonusAtPositionData, Nothing>
{
    public override void initialize(ILevelController controller)
    {
        name = "AddBonus";
        base.initialize(controller);
    }

    protected override void executeExt(DebugBonusAtPositionData wanted, Success success)
    {
        var cell = controller.levelModel.getCell(wanted.position);
        if (wanted.isGem)
            controller.entityPool.tryToModifyCellEntity(cell, wanted.type);
        else
            controller.entityPool.tryToModifyCellEntityAsBonus(cell, wanted.type);
        success(default);
    }
}
