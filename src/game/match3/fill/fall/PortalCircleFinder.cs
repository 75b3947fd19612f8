using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Fall;

/// <summary>Finds levels whose portals would send pieces round in circles, by filling an empty field.</summary>
public static class PortalCircleFinder
{
    public static bool hasCircle(LevelVO level)
    {
        if (!Array.Exists(level.gameField ?? [], cell => Array.Exists(cell.modifiers ?? [], m => m.cellModifierType == CellModifierTypes.PORTAL)))
            return false;
        using var controller = new LevelController(new LoneLevel(level), new Chance(1));
        controller.startLevel();
        return controller.isFullyGenerated && (neverRests(controller, withObstacles: true) || neverRests(controller, withObstacles: false));
    }

    /// <summary>What stands in the way opens and closes ways for the others.</summary>
    private static bool neverRests(LevelController controller, bool withObstacles)
    {
        foreach (var cell in controller.levelModel.getAllCells())
        {
            if (!withObstacles)
                cell.clearModifiersPool();
            if (!withObstacles || cell.entity is { } entity && entity.isCanFall())
                cell.entity = null;
        }
        var calculator = new FullFallDownCalculatorComponent();
        calculator.initialize(controller);
        return calculator.executeFallCalculation(true).fallStepIndex >= FullFallDownCalculatorComponent.MAX_STEPS;
    }
}
