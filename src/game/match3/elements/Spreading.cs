using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>What the layers share that come into cells during play.</summary>
public static class Spreading
{
    /// <summary>Puts a layer into a cell, with its picture and its sound.</summary>
    public static void lay(this ILevelController controller, Cell cell, CellModifierTypes type, int hp = 1)
    {
        var layer = new CellModifier { type = (int)type, hp = hp };
        layer.modifierView = controller.entityPool.views?.createModifierView(cell, layer);
        cell.addModifier(layer);
        controller.elementView?.showSpread(cell, type);
    }

    /// <summary>There is that much more to remove of a layer.</summary>
    public static void raiseGoal(this ILevelController controller, CellModifierTypes type, int count)
    {
        controller.levelModel.targets?.increaseTargetLimitCountByType(type, count);
        announceGoal(controller, type);
    }

    /// <summary>That many more cells have carpet, or fewer.</summary>
    public static void countCarpet(this ILevelController controller, int count)
    {
        controller.levelModel.targets?.increaseTargetByType(CellModifierTypes.CARPET, count);
        announceGoal(controller, CellModifierTypes.CARPET);
    }

    /// <summary>That goal alone: if the panel read the others anew, it would count twice what is still flying to them.</summary>
    private static void announceGoal(ILevelController controller, CellModifierTypes type)
    {
        if (controller.levelModel.targets is { } targets && targets.getTargetIndexByType(type) is >= 0 and var index)
            controller.changeLevelTargetBySomeEvent?.Invoke(index, targets.levelTargets[index]);
    }
}
