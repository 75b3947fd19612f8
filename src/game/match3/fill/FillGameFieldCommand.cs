/*
 * Fills a field that already exists and then reports success. It first sets the target counts and
 * starts the refill's decision maker, then notes which cells are free, and only after that lets
 * the foreman and the remnants filler place pieces. The targets are counted again afterwards,
 * because the fill can change what stands on the field. The generation blockers go last, when both
 * fillers are done, and isFieldCreated is set just before success.
 */
using Velmora.Game.Match3.Elements;
using Velmora.Game.Match3.Elements.Descriptions;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Fill;

/// <summary>Completes the field at the start of a level: every cell gets its piece, and the goals their counts.</summary>
public sealed class FillGameFieldCommand : FieldCommand<Nothing, BaseCommand>
{
    public override void initialize(ILevelController controller)
    {
        name = "FillGameField";
        base.initialize(controller);
    }

    protected override void executeExt(Nothing data, Success success)
    {
        var model = controller.levelModel;
        updateObstaclesCountInTargets(model);

        controller.howFillTheFieldDecisionMaker.onStartLevel(model, controller.levelHistory.countOfMoves);

        // Must come before the fillers, since the list is meant to hold the cells that were free
        // before they placed anything.
        var freeCells = new GFF_FreeCellsCounter();
        freeCells.initFreeCellPositions(model, null);
        controller.levelHistory.notPredefinedCells = freeCells.freeCellsPositions.ConvertAll(position => model.getCell(position)!);

        createAndInitComponent<GFF_Foreman>().fillGameFieldOnLevelCreation();
        createAndInitComponent<GFF_RemmantsFiller>().fillFieldRemmants();
        updateObstaclesCountInTargets(model);
        foreach (var cell in model.getAllCells())
            if (cell.hasModifier(CellModifierTypes.INITIAL_GENERATION_BLOCKER))
                cell.removeModifier(CellModifierTypes.INITIAL_GENERATION_BLOCKER);
        model.isFieldCreated = true;
        success(this);
    }

    private static void updateObstaclesCountInTargets(LevelModel model)
    {
        if (model.targets == null)
            return;
        // Targets that are not removable keep the counts they came with.
        foreach (var target in model.targets.levelTargets.Values)
            if (target.isRemovable())
                target.countOnStart = target.limitCount = count(model, target);
        model.targets = model.targets;
    }

    private static int count(LevelModel model, Target target)
    {
        var cells = model.getAllCells();
        if (target.isRemovableEntityTarget())
            return cells.Count(cell => cell.entity?.entityType == target.getEntityType());

        if (target.isEntityModifier())
            return cells.Count(cell => hasCover(cell, target.getEntityModifierType()));

        var type = target.getCellModifierType();
        // Carpet counts the other way round: the goal is the number of cells that still lack it.
        if (type == CellModifierTypes.CARPET)
            return cells.Count(cell => !cell.hasModifier(type));
        var element = ElementTable.of(type);
        // Hit points of 3, 1 and 0 give 4 under Each, but 1 under LastButOne, where only cells
        // above one point count. Otherwise an element spanning several cells is counted once: 8
        // cells with a span of 2 by 2 give 8 / 4 = 2.
        return element.counted switch
        {
            CountedHits.Each => cells.Sum(cell => Math.Max(0, cell.getModifierHitPoints(type))),
            CountedHits.LastButOne => cells.Count(cell => cell.getModifierHitPoints(type) > 1),
            _ => cells.Count(cell => cell.hasModifier(type)) / (element.span is { } span ? span.x * span.y : 1),
        };
    }

    private static bool hasCover(Cell cell, EntityModifierTypes cover) => cell.entity?.hasModifier(cover) == true;
}
