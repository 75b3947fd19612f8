using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Fill.Algorithm;

/// <summary>Marks the cells that are about to become free, so that the refill can be planned before they are.</summary>
public class GFF_BasePredictor : GFF_IPredictor
{
    /// <summary>Marks the cell as one that is about to become free.</summary>
    public static void prepareCellToAlgorithm(Cell cell)
    {
        cell.isUseByAlgorithm = true;
        cell.levelModel.onCellMarkedToWorkWithAlgorithm?.Invoke(cell);
    }

    /// <summary>Marks the cell when its next hit will free it.</summary>
    public void predict(Cell cell)
    {
        if (cell.entity is { } entity ? isAboutToGo(cell, entity) : isAboutToOpen(cell))
            prepareCellToAlgorithm(cell);
    }

    /// <summary>Marks the cells whose pieces are destroyed already.</summary>
    public virtual void predict(List<Cell> potentialTargets)
    {
        foreach (var cell in potentialTargets)
            markDestroyed(cell);
    }

    /// <summary>Marks the cells whose pieces are destroyed already.</summary>
    public void predict(Cell[] potentialTargets)
    {
        foreach (var cell in potentialTargets)
            markDestroyed(cell);
    }

    public void sendPrediction(LevelModel model)
    {
        foreach (var cell in model.getAllCells())
            if (cell.isUseByAlgorithm)
            {
                model.weHaveDestroyedGems?.Invoke();
                return;
            }
    }

    private static void markDestroyed(Cell cell)
    {
        if (cell.entity is { behaveComponent.isDestroyed: true } entity && !entity.isIngredient())
            prepareCellToAlgorithm(cell);
    }

    private static bool isAboutToGo(Cell cell, Entity entity)
    {
        if (!cell.canEntityBeDamaged())
            return false;
        var covers = entity.getAllModifiers();
        if (covers.Count == 0)
            return entity.hp <= 1 && !entity.isIngredient();
        if (covers.Count > 1 || covers[0].hp > 1)
            return false;
        return entity.hasModifier(EntityModifierTypes.WINDOW) ? entity.isTulip() : !entity.isTulip() && !entity.isIngredient();
    }

    private static bool isAboutToOpen(Cell cell) =>
        cell.canCellBeDamaged(false, false)
        && cell.getAllModifiers(Cell.ModifierLayers.MIDDLE) is [{ hp: <= 1 } only] && only.cellModifierType != CellModifierTypes.STONE;
}
