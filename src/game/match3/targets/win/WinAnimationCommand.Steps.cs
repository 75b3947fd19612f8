using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Targets.Win;

/// <summary>The steps that make the field ready for the bonuses, and those that wait for it afterwards.</summary>
public sealed partial class WinAnimationCommand
{
    private const double FRAME = 0;
    private const double DELAY_TO_START_WINFLOW = 0;
    private const double DELAY_AFTER_ALL_CURRENCIES_FLOWN = 0.5;
    private const double kDelayToContinueAddMovesDestroy = 0.3;
    private const double DELAY_FOR_HIT_POINT = 0.3;
    private const double PAUSE_BETWEEN_HITS = 1;

    private static IEnumerable<double> delayToStartWinflow() => [DELAY_TO_START_WINFLOW];

    private IEnumerable<double> disableAllGenerators()
    {
        foreach (var cell in _allField)
            if (cell.getModifierByType(CellModifierTypes.GENERATOR) is { } generator)
                generator.generator.setup(new GeneratorDrop { type = GeneratorDropTypes.RANDOM_GEM });
        yield return FRAME;
    }

    private IEnumerable<double> makeFlowerBoxesAndSupriseBoxesImmuneToDamage()
    {
        foreach (var cell in _allField)
            if (cell.hasFlowerBox() || cell.getModifierByType(CellModifierTypes.BOTTLE) is { color: GemColors.MULTICOLOR })
                cell.setIgnoreDamageFlag(true);
        yield return FRAME;
    }

    /// <summary>Pieces that carry moves go first, one after another. They bring none any more.</summary>
    private IEnumerable<double> destroyAddMoves()
    {
        var neededCells = _allField.FindAll(cell => cell.entity is { } entity && entity.isAdditionalMovesBonus());
        var delayToContinue =
            kDelayToContinueAddMovesDestroy + DELAY_FOR_HIT_POINT * neededCells.Select(countCoverHitPoints).DefaultIfEmpty().Max();
        foreach (var seconds in neededCells.SelectMany(damageAdditinalBonus))
            yield return seconds;
        yield return delayToContinue;
    }

    private static IEnumerable<double> damageAdditinalBonus(Cell cell)
    {
        var blockInitiator = new CellBlockInitiatorInfo(cell);
        cell.blockCell(blockInitiator, BlockPurpose.FALLING);
        for (var hit = 0; hit < 2; hit++)
        {
            cell.entity?.damageModifier(EntityModifierTypes.CHAIN);
            cell.entity?.damageModifier(EntityModifierTypes.ICE);
            if (countCoverHitPoints(cell) > 0)
                yield return PAUSE_BETWEEN_HITS;
        }
        yield return FRAME;
        cell.unblockCell(blockInitiator, BlockPurpose.FALLING);
        cell.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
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
        while (!conditionsToStableField())
            yield return FRAME;
    }

    private bool conditionsToStableField() =>
        _isGameFieldStable && _stepsAtRest > 1 && !_allField.Exists(cell => cell.entity is { behaveComponent.isFalling: true });

    private IEnumerable<double> waitCurrenciesHitTarget()
    {
        do
            yield return FRAME;
        while (controller.winView?.hasFlyingCurrencies == true);
        yield return DELAY_AFTER_ALL_CURRENCIES_FLOWN;
    }
}
