using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Model;

/// <summary>
/// Makes the field of a level from its description: settings, goals, cells, elements and the pieces that the
/// designer placed. The remaining cells are left to the starting fill.
/// </summary>
public static class GameFieldBuilder
{
    public static void build(LevelModel model, LevelVO description, EntityCreatorAndPool entityPool)
    {
        model.levelSize = new LevelSize(description.levelSize![0], description.levelSize[1]);
        model.colorLimit = description.colorLimit;
        model.multicolorDelayCount = description.countMultyColor;
        model.cookieDelayCount = description.countCookies;
        model.cookieStartLives = description.cookieStartLives;
        model.singleIceDelayCount = description.countIce;
        model.doubleIceDelayCount = description.countDoubleIce;
        model.rtba = description.rtba;
        model.entityPool = entityPool;
        model.initializeTargets(description);
        model.initializeModel();
        recordHiddenItems(model, description.gameField!);
        new CellCreator(model, entityPool).createCells(description.gameField!);
    }

    /// <summary>Notes where statues and special items lie. The goal that asks for them knows which cells each one covers.</summary>
    private static void recordHiddenItems(LevelModel model, LevelCell[] gameField)
    {
        var found = getCompositeTarget(model.targets!) is { } target ? target.hiddenStatuesTargetData = [] : null;
        foreach (var cell in gameField)
            foreach (var modifier in cell.modifiers ?? [])
            {
                if (modifier.cellModifierType is not (CellModifierTypes.HIDDEN_STATUE or CellModifierTypes.SPECIAL_ITEM))
                    continue;
                model.hiddenStatuesOriginCellsPosition[cell.gridPosition] = modifier.size.position;
                var item = cell.compositeItems?.Find(each => each.type == modifier.type) ?? new CompositeItem(modifier.type, modifier.size);
                found?.Add(found.Count, item.getCoveredPositions(cell.gridPosition));
            }
    }

    private static Target? getCompositeTarget(LevelTargets targets) =>
        targets.levelTargets.Values.FirstOrDefault(target => target.isHiddenStatueTarget())
        ?? targets.levelTargets.Values.FirstOrDefault(target => target.isSpecialItemTarget());
}
