/*
 * Tops up a poor field by putting bonuses on free places until the remaining lack is smaller than
 * the smallest bonus worth, or the places run out. init builds the counting and choosing helpers
 * once; startWorking then resets the state of the run, counts the field, walks the places in the
 * order given and reports the result. canHoldBonus keeps bonuses apart, while addBonus places one
 * and lowers the lack that the loop checks.
 */
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Lets bonuses fall in, until with them the field offers what it should.</summary>
public sealed class GFF_FullBudgetAutofillWorker(FillSettings settings) : GFF_BaseWorker
{
    /// <summary>
    /// Colourless gems next to a bonus placed in this run; canHoldBonus turns them down. It is
    /// cleared at each start, since the worker serves many refills.
    /// </summary>
    private readonly HashSet<GridPosition> _taken = [];
    private GFF_FieldDataManager _field = null!;
    private PossibleCombinationChooseHelper _moves = null!;
    private ReadyCombinationChooseHelper _bonuses = null!;

    /// <summary>Raised for every bonus that falls in.</summary>
    public event Action<BonusTypes>? bonusCreated;

    public override void init(ILevelController levelController)
    {
        base.init(levelController);
        _field = new GFF_FieldDataManager(model, settings.modifiersWorth);
        _moves = new PossibleCombinationChooseHelper(settings.rtba.possibleCombinations, settings.combinationWeights, model.chance);
        _bonuses = new ReadyCombinationChooseHelper(settings.rtba.readyCombinations, model.chance);
    }

    public override void startWorking(List<GridPosition> freeCellsPositions, GFF_BaseMoveData moveData, FallGameFieldVO? plan)
    {
        fallPlan = plan;
        _taken.Clear();
        // Outside play the worth per cell is 0, so the target then consists of modifiers alone.
        _field.initialSetup(freeCellsPositions.Count, controller.howFillTheFieldDecisionMaker.getFinalSingleCellWorth(controller.currentStatus));
        countField(_field, matchSearcher.findAllPossiblesCombinationsOnField(false), _moves, _bonuses, moveData);
        foreach (var position in freeCellsPositions)
        {
            // With a smallest worth of 2 and a lack of 5, a bonus worth 3 leaves 2 and allows
            // another; a lack of 1 ends the loop.
            if (_field.fieldData.lackOfWorthIncludeReadyBonuses < _bonuses.smallestBonusWorth)
                break;
            if (canHoldBonus(position))
                addBonus(model.getCell(position)!);
        }
        moveData.addEndMoveWorth(_field.fieldData);
        showFieldData(FieldLogTypes.AFTER_MOVE, _field);
    }

    private bool canHoldBonus(GridPosition position)
    {
        if (_taken.Contains(position) || findPlanned(position) is { isEntityFromGenerator: true })
            return false;
        // The field is read as it stands now, so bonuses placed earlier in this loop count as
        // well.
        foreach (var neighbor in model.getNeighborCells(position, true, false))
            if (neighbor.hasBonus())
                return false;
        return true;
    }

    private void addBonus(Cell cell)
    {
        var type = _bonuses.getRandomPossibleBonusType(_field.fieldData);
        // A place may already hold a piece; that piece is turned into the bonus instead of a
        // second one being created.
        if (cell.entity == null)
            cell.entity = controller.entityPool.createEntity(cell, EntityTypes.BONUS, (int)type);
        else
            controller.entityPool.modifyEntity(cell.entity, EntityTypes.BONUS, (int)type);
        loger.showReadyBonusLog(new GameFF_BonusData(_bonuses.getWorth(type), type, cell.positionInModel));
        bonusCreated?.Invoke(type);
        foreach (var neighbor in model.getNeighborCells(cell.positionInModel, true, false))
            if (neighbor.hasGem() && neighbor.entity!.gemColor == GemColors.NONE)
                _taken.Add(neighbor.positionInModel);
        // Without this the loop would not see the bonus and would go on to the last place.
        _field.decreaseLackOfWorth(_bonuses.getWorth(type));
    }
}
