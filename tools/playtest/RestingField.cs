using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Tools.Playtest;

/// <summary>What must hold of any field that has come to rest.</summary>
public static class RestingField
{
    private static readonly BlockPurpose[] _purposes = [BlockPurpose.FALLING, BlockPurpose.SWITCHING, BlockPurpose.MATCHING];

    /// <summary>The first cell that is held or dead, or null. All pieces are where they would fall to, and none can come in.</summary>
    public static string? findFault(LevelController level)
    {
        var model = level.levelModel;
        foreach (var cell in model.getAllCells())
        {
            if (Array.Exists(_purposes, purpose => cell.getBlockStatus(purpose)))
                return $"{cell} is still held";
            if (cell.entity is { entityType: EntityTypes.NONE })
                return $"what is in {cell} can't be seen";
            if (cell.entity is { isBonusActive: true })
                return $"the bonus in {cell} never goes off";
        }
        if (!model.fieldAnalyst.checkGameFieldIsReadyToFill(model))
            return "something still moves";
        var fall = new PFallDownCalculatorComponent();
        fall.initialize(level);
        return fall.executeFallCalculation(false).entityFallPositionData.Count > 0 ? "pieces could still move" : null;
    }
}
