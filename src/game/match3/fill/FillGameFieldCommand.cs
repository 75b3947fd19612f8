using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Algorithm;
using Velmora.Game.Match3.Model;
using Velmora.Game.Match3.Targets;

namespace Velmora.Game.Match3.Fill;

/// <summary>Completes the field at the start of a level: every cell gets its piece, and the goals their counts.</summary>
public sealed class FillGameFieldCommand : BaseCommand
{
    /// <summary>Goals that count cells; the others count hits.</summary>
    private static readonly Target.RemoveTypes[] _removeModifierTypes =
    [
        Target.RemoveTypes.PIE, Target.RemoveTypes.BOMB_PIE, Target.RemoveTypes.WOOD_BOX, Target.RemoveTypes.COLORED_WOOD_BOX,
        Target.RemoveTypes.BOTTLE, Target.RemoveTypes.ICE, Target.RemoveTypes.CAT, Target.RemoveTypes.FLOWER_BOX,
        Target.RemoveTypes.CHAIN, Target.RemoveTypes.BOTTLE_V2, Target.RemoveTypes.CARPET,
    ];

    private const int CELLS_OF_CAT_BUSH = 4;
    private const int CELLS_OF_SPECIAL_ITEM = 9;

    public override void initialize(ILevelController controller)
    {
        name = "FillGameField";
        base.initialize(controller);
    }

    protected override void executeExt(object? data, Success success)
    {
        var model = controller.levelModel;
        updateObstaclesCountInTargets(model);

        controller.howFillTheFieldDecisionMaker.onStartLevel(model, controller.levelHistory.countOfMoves);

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

        var type = target.getCellModifierType();
        var cover = target.getEntityModifierType();
        if (_removeModifierTypes.Contains(target.removeGoal))
            return cells.Count(cell => isCounted(cell, type)) is var counted and not 0 ? counted : cells.Count(cell => hasCover(cell, cover));

        var hits = cells.Sum(cell => Math.Max(0, cell.getModifierHitPoints(type)));
        return type switch
        {
            CellModifierTypes.CAT_BUSH => cells.Count(cell => cell.hasModifier(type)) / CELLS_OF_CAT_BUSH,
            CellModifierTypes.SPECIAL_ITEM => cells.Count(cell => cell.hasModifier(type)) / CELLS_OF_SPECIAL_ITEM,
            _ => hits > 0 ? hits : cells.Sum(cell => cell.entity?.getModifierByType(cover)?.hp ?? 0),
        };
    }

    private static bool isCounted(Cell cell, CellModifierTypes type) => type switch
    {
        CellModifierTypes.CARPET => !cell.hasModifier(type),
        CellModifierTypes.FLOWER_BOX => cell.getModifierHitPoints(type) > 1,
        _ => cell.hasModifier(type),
    };

    private static bool hasCover(Cell cell, EntityModifierTypes cover) => cover != EntityModifierTypes.NONE && cell.entity?.hasModifier(cover) == true;
}
