using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements.Oil;

/// <summary>Oil creeps under the pieces beside it, walls or not, where the floor is bare.</summary>
public sealed class PAddOilCommand() : BaseSpreadCommand(OIL)
{
    private static readonly CellModifierTypes[] exceptTypes = [INGREDIENT_CATCH, FALL_DOOR, PORTAL, BOTTLE_V2_TS, BIRD_HOUSE_TS];

    public override void initialize(ILevelController controller)
    {
        name = "P_Add_Oil";
        base.initialize(controller);
    }

    protected override int takeQuietMoves()
    {
        var moves = controller.levelHistory.getOilCounterToSpawn();
        controller.levelHistory.resetOilMoveData();
        return moves;
    }

    protected override List<Cell> getSuitableNeigbourCells() =>
        findNeighbors(static (_, cell) => !cell.hasWindow() && cell.getCountOfModifiers() <= 1 && !cell.hasAnyModifierExcept(exceptTypes));
}
