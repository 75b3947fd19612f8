using Velmora.Game.Match3.Engine;

namespace Velmora.Game.Match3.Bonus;

/// <summary>Turns a piece into what a tester asks for.</summary>
public sealed class AddDebugBonusAtPositionCommand : BaseCommand
{
    public override void initialize(ILevelController controller)
    {
        name = "AddBonus";
        base.initialize(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        if (data is DebugBonusAtPositionData wanted)
        {
            var cell = controller.levelModel.getCell(wanted.position);
            if (wanted.isGem)
                controller.entityPool.tryToModifyCellEntity(cell, wanted.type);
            else
                controller.entityPool.tryToModifyCellEntityAsBonus(cell, wanted.type);
        }
        success(null);
    }
}
