using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;
using static Velmora.Game.Match3.Model.BonusTypes;

namespace Velmora.Game.Match3.Targets.Win;

/// <summary>The steps in which moves become bonuses, and bonuses go off.</summary>
public sealed partial class WinAnimationCommand
{
    private const double PAUSE_BETWEEN_BONUSES = 0.2;
    private const double TIME_TO_CHANGE = 0.5;
    private const double PAUSE_BETWEEN_BLASTS = 0.3;

    private static readonly BonusTypes[] _bonusPriorityPool = [ROCKET_H, ROCKET_V, GLIDER, BOMB];

    private readonly CellBlockInitiatorInfo _winCommandBlockInitiator = new(CellBlockInitiatorInfo.BlockedBy.SpawnBonus);

    private static bool isPlainGem(Cell cell) => cell.entity is { } entity && entity.canShuffle();

    /// <summary>Every move that is left becomes a bonus, on cells that are drawn beforehand.</summary>
    private IEnumerable<double> createBonuses()
    {
        while (!model.isGameFieldStable())
            yield return FRAME;
        yield return FRAME;
        var cellsToBlock = new List<Cell>();
        while (cellsToBlock.Count < movesLeft && getRandomCellForBonus(cellsToBlock) is { } picked)
        {
            cellsToBlock.Add(picked);
            picked.blockCell(_winCommandBlockInitiator, BlockPurpose.ALL);
        }
        // Without a gem to turn, and without a bonus that could bring one, the moves would wait for ever.
        if (cellsToBlock.Count == 0 && !hasBonuses)
            for (var move = movesLeft; move > 0; move--)
                controller.levelHistory.nextMoveStarted();

        var bonusesToCreate = cellsToBlock.Count;
        foreach (var cell in cellsToBlock)
        {
            model.clock.after(TIME_TO_CHANGE, () => changeBonus(cell, () => bonusesToCreate--));
            controller.winView?.showSpawnWinBonusEffectFromLeftSide(cell);
            yield return PAUSE_BETWEEN_BONUSES;
        }
        while (bonusesToCreate > 0)
            yield return FRAME;
        foreach (var cell in cellsToBlock)
            cell.unblockCell(_winCommandBlockInitiator, BlockPurpose.ALL);
    }

    /// <summary>Two moves in one cell make one bonus and bring one reward, so a gem is drawn twice only when all are taken.</summary>
    private Cell? getRandomCellForBonus(List<Cell> taken)
    {
        var gems = _allField.FindAll(isPlainGem);
        var free = gems.FindAll(cell => !taken.Contains(cell));
        return gems.Count == 0 ? null : model.chance.pick(free.Count > 0 ? free : gems);
    }

    private void changeBonus(Cell cell, Action onChanged)
    {
        controller.entityPool.tryToModifyCellEntityAsBonus(
            cell, (int)_bonusPriorityPool[controller.commandFlowController.nextBonusTypeIndex]);
        changeBonusPriorityIndex();
        controller.levelHistory.nextMoveStarted();
        controller.winView?.onWinBonusCreated(cell);
        onChanged();
    }

    /// <summary>The turn loop keeps the index, so that the kinds go on from one level to the next.</summary>
    private void changeBonusPriorityIndex() =>
        controller.commandFlowController.nextBonusTypeIndex =
            (controller.commandFlowController.nextBonusTypeIndex + 1) % _bonusPriorityPool.Length;

    private IEnumerable<double> destroyGliders() => destroyBonusesOfTypes(GLIDER);

    private IEnumerable<double> destroyBombs() => destroyBonusesOfTypes(GLIDER, BOMB);

    private IEnumerable<double> destroyRocketsH() => destroyBonusesOfTypes(GLIDER, BOMB, ROCKET_H);

    private IEnumerable<double> destroyRocketsV() => destroyBonusesOfTypes(GLIDER, BOMB, ROCKET_H, ROCKET_V);

    private IEnumerable<double> destroyRainbows() => destroyBonusesOfTypes(GLIDER, BOMB, ROCKET_H, ROCKET_V, RAINBOW);

    /// <summary>Each kind is looked for when its turn comes, so that what the blasts have made meanwhile goes off too.</summary>
    private IEnumerable<double> destroyBonusesOfTypes(params BonusTypes[] types) => types.SelectMany(destroyAllBonusesOfType);

    private IEnumerable<double> destroyAllBonusesOfType(BonusTypes neededType)
    {
        List<Cell> idle = [.. findBonuses().Where(cell => cell.hasBonusOfType(neededType) && !cell.isHidden()
            && cell.entity is { isBonusActive: false, behaveComponent: { isBonusActivated: false, isFalling: false } })];
        activateRecentBonusesWithDelay(idle, PAUSE_BETWEEN_BLASTS);
        if (idle.Count > 0)
            yield return PAUSE_BETWEEN_BLASTS * (1 + idle.Count);
    }

    private void activateRecentBonusesWithDelay(List<Cell> cells, double delay)
    {
        for (var i = 0; i < cells.Count; i++)
        {
            var bonus = cells[i].entity!;
            bonus.behaveComponent.setIsImmuneForDamageFlag(false);
            bonus.isBonusActive = true;
            bonus.stepsToActivate = (int)(i * delay / controller.commandFlowController.getStepTime());
        }
    }
}
