using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets.Win;

/// <summary>The steps of the win sequence. Each yields how many seconds it waits; 0 is the next frame.</summary>
public sealed partial class WinAnimationCommand
{
    private const double FRAME = 0;
    private const double DELAY_AFTER_ALL_CURRENCIES_FLOWN = 0.5;
    private const double DELAY_FOR_HIT_POINT = 0.3;
    private const double PAUSE_BETWEEN_HITS = 1;
    private const double PAUSE_BETWEEN_BONUSES = 0.2;
    private const double TIME_TO_CHANGE = 0.5;
    private const double PAUSE_BETWEEN_BLASTS = 0.3;

    private static readonly BonusTypes[] _bonusPriorityPool = [BonusTypes.ROCKET_H, BonusTypes.ROCKET_V, BonusTypes.GLIDER, BonusTypes.BOMB];

    private readonly CellBlockInitiatorInfo _winCommandBlockInitiator = new(CellBlockInitiatorInfo.BlockedBy.SpawnBonus);

    private static bool isPlainGem(Cell cell) => cell.entity is { } entity && entity.canShuffle();

    private IEnumerable<double> disableAllGenerators()
    {
        foreach (var cell in _allField)
            if (cell.getModifierByType(CellModifierTypes.GENERATOR) is { } generator)
                generator.generatorDrop = new GeneratorDrop { type = GeneratorDropTypes.RANDOM_GEM };
        yield return FRAME;
    }

    private IEnumerable<double> makeFlowerBoxesAndSupriseBoxesImmuneToDamage()
    {
        foreach (var cell in _allField)
            if (cell.hasFlowerBox() || cell.hasModifier(CellModifierTypes.BOTTLE) && cell.bottleAdditionalData?.color == GemColors.MULTICOLOR)
                cell.setIgnoreDamageFlag(true);
        yield return FRAME;
    }

    /// <summary>Pieces that carry moves go first, one after another. They bring none any more.</summary>
    private IEnumerable<double> destroyAddMoves()
    {
        var cells = _allField.FindAll(cell => cell.entity is { } entity && entity.isAdditionalMovesBonus());
        var hitPoints = cells.Count == 0 ? 0 : cells.Max(countCoverHitPoints);
        foreach (var cell in cells)
        {
            var initiator = new CellBlockInitiatorInfo(cell);
            cell.blockCell(initiator, BlockPurpose.FALLING);
            for (var hit = 0; hit < 2; hit++)
            {
                cell.entity?.damageModifier(EntityModifierTypes.CHAIN);
                cell.entity?.damageModifier(EntityModifierTypes.ICE);
                if (countCoverHitPoints(cell) > 0)
                    yield return PAUSE_BETWEEN_HITS;
            }
            yield return FRAME;
            cell.unblockCell(initiator, BlockPurpose.FALLING);
            cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        }
        yield return DELAY_FOR_HIT_POINT * (1 + hitPoints);
    }

    private static int countCoverHitPoints(Cell cell) =>
        Math.Max(0, cell.entity?.getModifierHitPoints(EntityModifierTypes.ICE) ?? 0)
        + Math.Max(0, cell.entity?.getModifierHitPoints(EntityModifierTypes.CHAIN) ?? 0);

    private IEnumerable<double> freeBonusesFromModificatorsAndDestroyWindows()
    {
        var seconds = 0f;
        foreach (var cell in _allField)
        {
            if (cell.entity is not { } entity)
                continue;
            if (cell.hasBonus())
            {
                if (entity.hasAnyModifier())
                    seconds = Math.Max(seconds, entity.setEntityModifierHpToZeroAndDestroyEntity(EntityModifierTypes.CHAIN)
                        + entity.setEntityModifierHpToZeroAndDestroyEntity(EntityModifierTypes.ICE)
                        + entity.setEntityModifierHpToZeroAndDestroyEntity(EntityModifierTypes.WINDOW));
            }
            else if (cell.hasWindow())
            {
                if (entity.isTulip())
                    cell.entity = null;
                seconds = Math.Max(seconds, entity.setEntityModifierHpToZeroAndDestroyEntity(EntityModifierTypes.WINDOW));
            }
        }
        if (seconds > 0)
            yield return seconds;
    }

    /// <summary>
    /// Every move that is left becomes a bonus. The cells are drawn beforehand and independently, so one can be drawn
    /// twice; its bonus then changes once more.
    /// </summary>
    private IEnumerable<double> createBonuses()
    {
        while (!model.isGameFieldStable())
            yield return FRAME;
        yield return FRAME;
        var gems = _allField.FindAll(isPlainGem);
        if (gems.Count == 0)
            yield break;
        var cells = new Cell[controller.levelHistory.countOfMoves];
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i] = model.chance.pick(gems);
            cells[i].blockCell(_winCommandBlockInitiator, BlockPurpose.ALL);
        }
        foreach (var cell in cells)
        {
            model.clock.after(TIME_TO_CHANGE, () => changeBonus(cell));
            controller.winView?.showSpawnWinBonusEffectFromLeftSide(cell);
            yield return PAUSE_BETWEEN_BONUSES;
        }
        yield return TIME_TO_CHANGE - PAUSE_BETWEEN_BONUSES;
        foreach (var cell in cells)
            cell.unblockCell(_winCommandBlockInitiator, BlockPurpose.ALL);
    }

    private void changeBonus(Cell cell)
    {
        // A skip has paid for the moves that are left.
        if (currentState == WinFlowState.WinflowEnded)
            return;
        var flow = controller.commandFlowController;
        controller.entityPool.tryToModifyCellEntityAsBonus(cell, (int)_bonusPriorityPool[flow.nextBonusTypeIndex]);
        flow.nextBonusTypeIndex = (flow.nextBonusTypeIndex + 1) % _bonusPriorityPool.Length;
        controller.levelHistory.nextMoveStarted();
        controller.winView?.onWinBonusCreated(cell);
    }

    private IEnumerable<double> destroyBonusesOfTypes(params BonusTypes[] types)
    {
        foreach (var type in types)
        {
            var idle = _allField.FindAll(cell => isIdle(cell, type));
            for (var i = 0; i < idle.Count; i++)
            {
                var bonus = idle[i].entity!;
                bonus.behaveComponent.setIsImmuneForDamageFlag(false);
                bonus.isBonusActive = true;
                bonus.stepsToActivate = (int)(i * PAUSE_BETWEEN_BLASTS / controller.commandFlowController.getStepTime());
            }
            if (idle.Count > 0)
                yield return PAUSE_BETWEEN_BLASTS * (1 + idle.Count);
        }
    }

    private static bool isIdle(Cell cell, BonusTypes type) =>
        cell.hasBonusOfType(type) && !cell.isHidden()
        && cell.entity is { isBonusActive: false, behaveComponent: { isBonusActivated: false, isFalling: false } };

    /// <summary>The second look finds what the first one has set off.</summary>
    private IEnumerable<double> ensureAutomatchesCompleted()
    {
        while (!_isGameFieldStable)
            yield return FRAME;
        _isGameFieldStable = false;
        while (!_isGameFieldStable)
            yield return FRAME;
    }

    private IEnumerable<double> waitEntitiesFall()
    {
        while (!_isGameFieldStable || _allField.Exists(cell => cell.entity is { behaveComponent.isFalling: true }))
            yield return FRAME;
    }

    private IEnumerable<double> waitCurrenciesHitTarget()
    {
        do
            yield return FRAME;
        while (controller.winView?.hasFlyingCurrencies == true);
        yield return DELAY_AFTER_ALL_CURRENCIES_FLOWN;
    }
}
