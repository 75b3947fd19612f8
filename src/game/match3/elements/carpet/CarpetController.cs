using Velmora.Game.Match3.Bonus;
using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Elements.Pies;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Matching;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Elements.Carpet.CarpetRules;

namespace Velmora.Game.Match3.Elements.Carpet;

/// <summary>Lays carpet where a match, a bonus, a booster or a pie strikes that has started on carpet, or has flown over it.</summary>
public sealed class CarpetController(ILevelController levelController, CarpetSpawner carpetSpawner) : ICellModifierController
{
    /// <summary>Cells that stopped the carpet when a blow was about to land. Each swallows the next carpet that comes to it.</summary>
    private readonly HashSet<GridPosition> _cellsToPreventSpreadOfCarpet = [];

    private LevelModel model => levelController.levelModel;

    /// <summary>Carpet comes only from carpet, so on a field without any there is nothing to listen for.</summary>
    public void onInitialized(IMatchMonitor matches, IBonusDamageMonitor bonuses, IIngameBoosterDamageMonitor boosters,
        IPieDamageMonitor pies)
    {
        if (!model.haveModifiersOfType(CellModifierTypes.CARPET))
            return;
        matches.onSwitched += onSwitched;
        // Once more afterwards, for the last parquet or chain that the match itself has taken away.
        matches.onCombinationAssembled += onConbinationAssembled;
        matches.onCombinationDestroyed += onConbinationAssembled;
        bonuses.onCellAboutToBeDamaged += onCellAboutToBeDamaged;
        bonuses.onCellDamaged +=
            (type, bonus, damaged) => spreadFrom(bonus, damaged, EntityExtMethods.isRocket(type), type == BonusTypes.GLIDER);
        boosters.onCellAboutToBeDamaged += (_, _, damaged) => markIfStopping(damaged);
        boosters.onCellDamaged += onCellDamagedByIngameBooster;
        pies.onCellAboutToBeDamaged += (_, _, damaged) => markIfStopping(damaged);
        pies.onCellDamaged += onCellDamagedByPie;
    }

    /// <summary>A bonus takes the carpet along from the cell that it leaves.</summary>
    private void onSwitched(Cell start, Cell? destination)
    {
        if (start.hasBonus() && destination.hasCarpet() && destination.hasGem())
            tryToSpawnCarpetIn(start);
        else if (destination.hasBonus() && start.hasCarpet())
            tryToSpawnCarpetIn(destination!);
    }

    private void onConbinationAssembled(Combination combination)
    {
        if (!combination.getAllCellsInCombination().Any(hasOpenCarpet))
            return;
        foreach (var cell in combination.getAllCellsInCombination().OfType<Cell>().Where(static cell => !cell.hasCarpet()).ToList())
            tryToSpawnCarpetIn(cell);
    }

    private void onCellAboutToBeDamaged(BonusTypes type, Cell bonus, Cell damaged)
    {
        // The blow will break such a chain.
        if (damaged.entity?.getModifierHitPoints(EntityModifierTypes.CHAIN) != 1)
            markIfStopping(damaged);
        if (!EntityExtMethods.isRocket(type))
            return;
        var back = stepFrom(damaged, bonus);
        forgetSurvivor(damaged, (back.x, 0));
        forgetSurvivor(damaged, (0, back.y));
    }

    /// <summary>What has outlasted the rocket's blow stops the carpet by itself; its mark would outlast it in turn.</summary>
    private void forgetSurvivor(Cell damaged, GridPosition back)
    {
        if (back != (0, 0) && model.getCell(damaged.positionInModel + back) is { } passed && doesPreventSpreadOfCarpet(passed))
            _cellsToPreventSpreadOfCarpet.Remove(passed.positionInModel);
    }

    private void onCellDamagedByIngameBooster(InGameBoosterTypes type, Cell used, Cell damaged)
    {
        if (type is InGameBoosterTypes.TRAIN or InGameBoosterTypes.FIREWORKS && !damaged.hasCarpet())
            spreadFrom(used, damaged, picksUpCarpet: true, triesCarpetedCells: false);
    }

    private void onCellDamagedByPie(CellModifierTypes type, Cell pie, Cell damaged)
    {
        if (pie.hasCarpet())
            tryToSpawnCarpetIn(damaged);
        else
            _cellsToPreventSpreadOfCarpet.Remove(damaged.positionInModel);
    }

    private void spreadFrom(Cell source, Cell damaged, bool picksUpCarpet, bool triesCarpetedCells)
    {
        if (source.hasCarpet() && (triesCarpetedCells || !damaged.hasCarpet()) || picksUpCarpet && isRouteCrossedCarpet(source, damaged))
            tryToSpawnCarpetIn(damaged);
    }

    /// <summary>Whether carpet that can spread lies between two cells of a row or a column.</summary>
    private bool isRouteCrossedCarpet(Cell source, Cell damaged)
    {
        var step = stepFrom(source, damaged);
        if (step.x != 0 && step.y != 0)
            return false;
        for (var at = source.positionInModel + step; at != damaged.positionInModel; at += step)
            if (hasOpenCarpet(model.getCell(at)) && !_cellsToPreventSpreadOfCarpet.Contains(at))
                return true;
        return false;
    }

    private static GridPosition stepFrom(Cell from, Cell to) =>
        (Math.Sign(to.positionInModel.x - from.positionInModel.x), Math.Sign(to.positionInModel.y - from.positionInModel.y));

    private void markIfStopping(Cell damaged)
    {
        if (doesPreventSpreadOfCarpet(damaged))
            _cellsToPreventSpreadOfCarpet.Add(damaged.positionInModel);
    }

    private void tryToSpawnCarpetIn(Cell cell)
    {
        if (_cellsToPreventSpreadOfCarpet.Remove(cell.positionInModel) || !canBeSpawnedIn(cell))
            return;
        carpetSpawner.spawn(cell);
        levelController.countCarpet(1);
        model.checkLevelTargetsComplete();
    }
}
