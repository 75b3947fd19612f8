using Velmora.Game.Match3.Fill.Fall;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Lists, in random order, the places that a fill may give a piece.</summary>
public sealed class GFF_FreeCellsCounter
{
    public readonly List<GridPosition> freeCellsPositions = [];

    /// <summary>Takes the landing places of a plan's new pieces; without a plan the free cells of the field.</summary>
    public void initFreeCellPositions(LevelModel model, FallGameFieldVO? plan)
    {
        freeCellsPositions.Clear();
        if (plan != null)
        {
            foreach (var data in plan.entityFallPositionData.Values)
                if (data.isEntityNew)
                    freeCellsPositions.Add(data.endFallPosition);
        }
        else
        {
            foreach (var cell in model.getAllCells())
                if (isCellFree(cell))
                    freeCellsPositions.Add(cell.positionInModel);
        }
        model.chance.shuffle(freeCellsPositions);
    }

    private static bool isCellFree(Cell cell) => cell.entity == null && !cell.isBlockByCellModifier() && !cell.isGemGenerationBlocker();
}
