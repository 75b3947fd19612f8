using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.CellModifierTypes;

namespace Velmora.Game.Match3.Elements;

/// <summary>
/// What whoever deals blows has to know of the elements on the field, and what he has to look after once they have landed.
/// </summary>
public sealed class ObstaclesHelper
{
    private static readonly GridPosition _specialItemSize = (3, 3);

    /// <summary>What hides nothing. A statue lies on its first cell only, so in any other cell it is another statue.</summary>
    private static readonly CellModifierTypes[] _openOrigin =
        ElementTable.typesWhere(static element => element.cover == StatueCover.None || element.picture == ElementPicture.Statue);

    private static readonly CellModifierTypes[] _openStatue = ElementTable.typesWhere(static element => element.cover == StatueCover.None);
    private static readonly CellModifierTypes[] _openSpecialItem = [.. _openStatue, SPECIAL_ITEM];

    private ILevelController _controller = null!;

    private LevelModel model => _controller.levelModel;

    public void initialize(ILevelController controller) => _controller = controller;

    /// <summary>Removes the statues on whose cells nothing lies any more, and counts them.</summary>
    public void tryToRemoveHiddenStatue() => removeUncovered(HIDDEN_STATUE);

    /// <summary>Removes the special items on whose cells nothing lies any more, and counts them.</summary>
    public void tryToRemoveSpecialItem() => removeUncovered(SPECIAL_ITEM);

    /// <summary>The middle of a special item of which nothing else is covered: no match can ever be made beside it.</summary>
    public Cell? checkCenterSpecialItemTile()
    {
        foreach (var (origin, size) in model.hiddenStatuesOriginCellsPosition)
            if (size == _specialItemSize && model.getCell(origin)!.hasModifier(SPECIAL_ITEM)
                && model.getCell(origin + (1, 1)) is { } center && center.hasAnyModifierExcept(_openSpecialItem)
                && countCovered(SPECIAL_ITEM, origin, size) == 1)
                return center;
        return null;
    }

    /// <summary>
    /// The colour in which a blast strikes: that of its first coloured piece, MULTICOLOR without one, none for strong blasts.
    /// </summary>
    public GemColors findDestroyedColor(List<Cell> cellsToDestroy, bool isAfterSuperUse)
    {
        if (isAfterSuperUse)
            return GemColors.NONE;
        foreach (var cell in cellsToDestroy)
            if (cell.entity is { } entity && (entity.isBall() || entity.isGem() && entity.gemColor != GemColors.MULTICOLOR))
                return entity.gemColor;
        return GemColors.MULTICOLOR;
    }

    private void removeUncovered(CellModifierTypes type)
    {
        List<GridPosition>? uncovered = null;
        foreach (var (origin, size) in model.hiddenStatuesOriginCellsPosition)
            if (model.getCell(origin)!.hasModifier(type) && countCovered(type, origin, size) == 0)
                (uncovered ??= []).Add(origin);
        if (uncovered == null)
            return;
        foreach (var origin in uncovered)
            remove(type, model.getCell(origin)!);
        if (model.targets?.getTargetByType(type) != null)
            model.increaseTargetByType(type, uncovered);
        model.checkLevelTargetsComplete();
    }

    private void remove(CellModifierTypes type, Cell origin)
    {
        model.hiddenStatuesOriginCellsPosition.Remove(origin.positionInModel, out var size);
        _controller.elementView?.showItemUncovered(origin, size);
        foreach (var position in origin.connectedCellsCoord.GetValueOrDefault(type) ?? [origin.positionInModel])
            model.getCell(position)?.removeModifier(type);
    }

    private int countCovered(CellModifierTypes type, GridPosition origin, GridPosition size)
    {
        var open = type == HIDDEN_STATUE ? _openStatue : _openSpecialItem;
        var covered = 0;
        for (var x = 0; x < size.x; x++)
            for (var y = 0; y < size.y; y++)
                if (model.getCell(origin + (x, y)).hasAnyModifierExcept(x + y == 0 ? _openOrigin : open))
                    covered++;
        return covered;
    }
}
