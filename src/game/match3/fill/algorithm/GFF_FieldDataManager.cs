/*
 * Prices the field against a target and keeps the gap up to date while the refill plants pieces. A
 * run calls initialSetup first, because its free cell count and worth per cell feed the later
 * sums. countFieldWorthData then works out the target, what the moves and ready bonuses already
 * offer, and the two lacks. The decreaseLackOfWorth overloads afterwards subtract from those lacks
 * instead of counting the field again. Everything is kept in the shared fieldData object, which
 * callers read directly.
 */
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Counts what the field is worth, and keeps count while the refill adds to it.</summary>
public sealed class GFF_FieldDataManager(LevelModel model, IFieldModifiersWorthDataProvider worthData)
{
    private readonly GFF_FieldModifiersWorthProvider _modifiersWorth = new(worthData);

    public readonly GFF_FieldWorthData fieldData = new();

    public void initialSetup(int freeCellsCount, float cellWorth)
    {
        fieldData.freeCellsCount = freeCellsCount;
        fieldData.currentCellWorth = cellWorth;
    }

    /// <summary>Sees to it that the free cells together can afford one plain move.</summary>
    public void clampCellCostBySmallestCombinationCost(float smallestCombinationWorth)
    {
        // With 4 free cells at 0.5 each the field affords 2, so a smallest move worth 3 raises the
        // cell worth to 0.75. The first test also keeps the division away from zero.
        // fullFieldWorth is not recounted here, so this has to come before the count that should
        // use the raised value.
        if (fieldData.freeCellsCount > 0 && smallestCombinationWorth > fieldData.currentCellWorth * fieldData.freeCellsCount)
            fieldData.currentCellWorth = smallestCombinationWorth / fieldData.freeCellsCount;
    }

    public void countFieldWorthData(List<Combination> combinations, PossibleCombinationChooseHelper moves, ReadyCombinationChooseHelper bonuses)
    {
        countWorthyCellsAndFieldWorth();
        fieldData.currentFieldWorth = 0;
        foreach (var combination in combinations)
            fieldData.currentFieldWorth += moves.getWorth(combination.type);
        fieldData.currentFieldWorthIncludeReadyBonuses = fieldData.currentFieldWorth;
        foreach (var cell in model.getAllCells())
            if (cell.hasBonus())
                fieldData.currentFieldWorthIncludeReadyBonuses += bonuses.getWorth(cell.entity!.bonusType);
        // Either lack turns negative when the field offers more than its target; averageCellWorth
        // then gives 0.
        fieldData.lackOfWorth = fieldData.fullFieldWorth - fieldData.currentFieldWorth;
        fieldData.lackOfWorthIncludeReadyBonuses = fieldData.fullFieldWorth - fieldData.currentFieldWorthIncludeReadyBonuses;
    }

    public void countWorthyCellsAndFieldWorth()
    {
        fieldData.worthyCellsCount = 0;
        var worth = 0f;
        foreach (var cell in model.getAllCells())
        {
            worth += _modifiersWorth.getCellModifiersWorth(cell);
            // A blocked cell has already added the worth of its own modifiers, but its piece's
            // covers and the cell itself do not count.
            if (cell.isBlockByCellModifier() || cell.isGemGenerationBlocker())
                continue;
            if (cell.entity is { } entity)
                worth += _modifiersWorth.getEntityModifiersWorth(entity);
            if (isWorthy(cell.entity))
                fieldData.worthyCellsCount++;
        }
        // Modifiers worth 6 and 10 worthy cells at 0.5 give 6 + 5 = 11.
        fieldData.fullFieldWorth = worth + fieldData.currentCellWorth * fieldData.worthyCellsCount;
    }

    /// <summary>A move has been planted.</summary>
    public void decreaseLackOfWorth(PossiblePatternData pattern)
    {
        // currentFieldWorth keeps its counted value; only the lacks and the free cells move.
        fieldData.lackOfWorth -= pattern.patternWorth;
        fieldData.lackOfWorthIncludeReadyBonuses -= pattern.patternWorth;
        fieldData.freeCellsCount -= pattern.cellsInCombination;
    }

    /// <summary>A bonus has been placed.</summary>
    public void decreaseLackOfWorth(float bonusWorth) => fieldData.lackOfWorthIncludeReadyBonuses -= bonusWorth;

    /// <summary>Empty cells count only until the level has begun.</summary>
    private bool isWorthy(Entity? entity)
    {
        if (entity == null)
            return !model.isFieldCreated;
        if (!entity.canBeMached())
            return false;
        // Gems and balls count even under a cover, while a bonus, tulip or key counts only without
        // modifiers.
        return entity.entityType switch
        {
            EntityTypes.NONE or EntityTypes.GEM or EntityTypes.BALL => true,
            EntityTypes.BONUS or EntityTypes.TULIP or EntityTypes.KEY => !entity.hasAnyModifier(),
            _ => false,
        };
    }
}
