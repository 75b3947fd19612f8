/*
 * Plays the coming fall on the live model in advance and keeps only the choice of new pieces.
 * executeExt copies the cells, removes what the blasts will take, calculates the fall, lets the
 * generators and the foreman choose pieces, and saves these by column. Then it restores the model
 * from the copies and returns the temporary pieces to the pool. These steps depend on their order,
 * since all of them work on the same cells and the same plan.
 */
using Velmora.Game.Match3.Elements.Cookies;
using Velmora.Game.Match3.Elements.Ice;
using Velmora.Game.Match3.Elements.Ingredients;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Budget;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>
/// Decides what will fall in, as soon as it is known which pieces go. It lets the field fall as it will be after the blasts,
/// chooses the pieces that enter, keeps them for the real fall, and puts everything back.
/// </summary>
public sealed class PAlgorithmDecisionProcessCommand : FieldCommand<Nothing, bool>
{
    /// <summary>The chosen pieces by column. The fall takes out the columns that it has used up.</summary>
    private readonly Dictionary<int, List<GFF_NewEntityData>> _newPieces = [];
    private readonly Reused<List<GFF_NewEntityData>> _columns = new();

    private GFF_Foreman _fillFieldForeman = null!;
    private FallDownDecisionComponent _fallDecision = null!;
    private FullFallDownCalculatorComponent _fallCalculator = null!;
    private IngredientsGeneratorComponent _ingredientsGenerator = null!;
    private CookieCreatorComponent _cookieCreator = null!;
    private IceGeneratorComponent _iceGenerator = null!;
    private CellCopy?[,] _gamefieldCopy = new CellCopy?[0, 0];
    private RTBADataGatherer? _rtbaDataGatherer;

    private LevelModel model => controller.levelModel;

    public override void initialize(ILevelController controller)
    {
        name = "PAlgorithmDecision";
        base.initialize(controller);
        _fallDecision = createAndInitComponent<FallDownDecisionComponent>();
        _fallCalculator = createAndInitComponent<FullFallDownCalculatorComponent>();
        _fillFieldForeman = createAndInitComponent<GFF_Foreman>();
        _ingredientsGenerator = createAndInitComponent<IngredientsGeneratorComponent>();
        _cookieCreator = createAndInitComponent<CookieCreatorComponent>();
        _iceGenerator = createAndInitComponent<IceGeneratorComponent>();
        // Measurements are gathered only when a folder is set, so the gatherer can be null and
        // destroy has to allow for that.
        if (controller.howFillTheFieldDecisionMaker.settings.measurementsFolder is { } folder)
            _rtbaDataGatherer = new RTBADataGatherer(controller, _fillFieldForeman, folder);
        // One copy for each cell is made here and refilled in each run; places without a cell stay
        // null.
        _gamefieldCopy = new CellCopy?[model.levelSize.x, model.levelSize.y];
        foreach (var cell in model.getAllCells())
            _gamefieldCopy[cell.positionInModel.x, cell.positionInModel.y] = new CellCopy();
    }

    public override void destroy() => _rtbaDataGatherer?.Dispose();

    protected override void executeExt(Nothing data, Success success)
    {
        foreach (var cell in model.getAllCells())
        {
            // Falling flags are dropped before the copy is taken, so that the trial fall starts
            // from pieces at rest.
            dropFallingFlags(cell.entity);
            copy(cell, _gamefieldCopy[cell.positionInModel.x, cell.positionInModel.y]!);
        }
        // Starts only when the whole field has been copied, because it removes covers and pieces
        // that must come back later.
        foreach (var cell in model.getAllCells())
            simplify(cell);

        var plan = _fallCalculator.executeFallCalculation(true);
        // After a win nothing is chosen, yet the plan is still completed and saved, and the field
        // still has to be restored.
        if (controller.currentStatus != SessionStatus.WIN)
            choosePieces(plan);
        _fallDecision.recalculateEntities(plan);
        // Reads the new pieces into plain values while their entities are still in use; below,
        // those entities go back to the pool.
        saveNewPieces(plan);

        // Restoring comes before pooling, so that the cells have their old pieces back when the
        // temporary ones are given away.
        model.returnGamefieldBeforeFallDownCalculations(_gamefieldCopy);
        foreach (var entry in plan.entityFallPositionData.Values)
            if (entry.isEntityNew)
                controller.entityPool.addToPool(entry.entity);
        foreach (var cell in model.getAllCells())
        {
            // Drops the reference, so that a copy does not hold on to a piece between two runs.
            _gamefieldCopy[cell.positionInModel.x, cell.positionInModel.y]!.entityCopy = null;
            cell.isUseByAlgorithm = false;
        }
        model.setCellsReadyForDamage();
        success(true);
    }

    private void choosePieces(FallGameFieldVO plan)
    {
        _ingredientsGenerator.checkAddingIngredients(plan);
        _cookieCreator.recalculateEntities(plan);
        _iceGenerator.recalculateEntities(plan);
        // The foreman comes last and works on the plan as the ingredients, cookies and ice have
        // left it.
        _fillFieldForeman.fillGameFieldAfterMatch(plan, controller.howFillTheFieldDecisionMaker.getDecisionForMove());
    }

    private static void dropFallingFlags(Entity? entity)
    {
        entity?.behaveComponent.setIsLogicFallingFlag(false);
        entity?.behaveComponent.setIsTweenFallingFlag(false);
    }

    private static void copy(Cell cell, CellCopy copy)
    {
        copy.setCellModifiersCopy(cell.getAllModifiers());
        copy.entityCopy = cell.entity;
        if (cell.entity is not { } entity)
            return;
        copy.setEntityBehaveComponent(entity.behaveComponent);
        copy.setEntityModifiersCopy(entity.getAllModifiers());
    }

    /// <summary>Takes away what is about to go.</summary>
    private static void simplify(Cell cell)
    {
        if (cell.isUseByAlgorithm)
        {
            // Clearing removes all modifiers of the cell, so the spawner is fetched first and put
            // back, as new pieces may still have to come from it.
            var spawner = cell.getModifierByType(CellModifierTypes.SPAWNER);
            cell.clearModifiersPool();
            if (spawner != null)
                cell.addModifier(spawner);
            if (cell.entity != null && !isStaying(cell.entity))
                cell.entity = null;
        }
        // Applies to cells outside the blast too: a piece of type NONE or GEM with subtype 0
        // counts as an empty place.
        if (cell.entity is { subtype: 0, entityType: EntityTypes.NONE or EntityTypes.GEM })
            cell.entity = null;
    }

    /// <summary>A cover takes the hit for its piece; only tulips go with their window.</summary>
    private static bool isStaying(Entity entity)
    {
        var covers = entity.getAllModifiers();
        // Without covers the piece goes. With two covers, or one with 2 hp, it stays and keeps
        // them during the trial fall.
        if (covers.Count != 1 || covers[0].hp > 1)
            return covers.Count > 0;
        // A single cover at its last hp is used up by the hit, so it is removed here; the copy
        // brings it back after the trial.
        entity.clearModifiersPool();
        return !entity.isTulip();
    }

    private void saveNewPieces(FallGameFieldVO plan)
    {
        _newPieces.Clear();
        _columns.takeBackAll();
        foreach (var entry in plan.entityFallPositionData.Values)
        {
            if (!entry.isEntityNew)
                continue;
            if (!_newPieces.TryGetValue(entry.startFallPosition.x, out var column))
            {
                _newPieces.Add(entry.startFallPosition.x, column = _columns.take());
                // Lists are reused between runs, so this one may still hold pieces of an earlier
                // plan.
                column.Clear();
            }
            // Pieces are added in the order in which the plan yields them, grouped by the column
            // where their fall starts.
            column.Add(new GFF_NewEntityData(entry));
        }
        controller.howFillTheFieldDecisionMaker.setFutureFallingGems(_newPieces);
    }
}
