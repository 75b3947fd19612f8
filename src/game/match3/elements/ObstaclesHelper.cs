using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Elements;

/// <summary>What blasts have to know of the elements on the field. Levels have no statues and no special items yet.</summary>
public sealed class ObstaclesHelper
{
    /// <summary>Removes the statues on whose cells nothing lies any more.</summary>
    public void tryToRemoveHiddenStatue()
    {
    }

    /// <summary>Removes the special items on whose cells nothing lies any more.</summary>
    public void tryToRemoveSpecialItem()
    {
    }

    /// <summary>The colour in which a blast strikes: that of its first coloured piece, MULTICOLOR without one, none for strong blasts.</summary>
    public GemColors findDestroyedColor(List<Cell> cellsToDestroy, bool isAfterSuperUse)
    {
        if (isAfterSuperUse)
            return GemColors.NONE;
        foreach (var cell in cellsToDestroy)
            if (cell.entity is { } entity && (entity.isBall() || entity.isGem() && entity.gemColor != GemColors.MULTICOLOR))
                return entity.gemColor;
        return GemColors.MULTICOLOR;
    }
}
