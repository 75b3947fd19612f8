using Velmora.Game.Content.Parameters;
using Velmora.Game.Core.Haptics;
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>A glider: strikes around itself, takes off, and strikes again where it lands, or leaves there what it carries.</summary>
public sealed class GliderBehaviour(
    Cell cell,
    ILevelController levelController,
    GliderTargetSelector gliderHelper,
    Action<IBonusBehaviour> onBehaviourCreated,
    Action<IBonusBehaviour> onBehaviourRemoved) : BaseBonusBehaviour(cell, levelController, BonusTypes.GLIDER)
{
    private const int GLIDERS_OF_PAIR = 3;
    private const int GOALS = 3;

    private int _flights;

    /// <summary>A glider sets out for this cell.</summary>
    public event Action<Cell>? onTargetSelected;

    /// <summary>A glider has dealt its blow there, or has left there what it carried.</summary>
    public event Action<Cell>? onDamageAppliedToTargetCell;

    private float blockTime => parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME);

    public override void prepareToRun()
    {
        targets = pattern.getExplodeAreaByPattern(cellToActivateBonus);
        blockTargets(HOLD);
        block(cellToActivateBonus, BlockPurpose.FALLING);
        model.activeBonusCounter++;
    }

    public override void run(Action onComplete)
    {
        var doubleBonusType = cellToActivateBonus.entity!.doubleBonusType;
        damageLaunchArea();
        var gliders = (doubleBonusType == DoubleBonusTypes.JET_JET ? GLIDERS_OF_PAIR : 1) * gliderHelper.getJetMultiplier();
        // All of them count before the first sets out, so that none can be the last too early.
        _flights = gliders;
        for (var i = 0; i < gliders; i++)
            launch(i, i == 0 ? doubleBonusType : DoubleBonusTypes.NONE, onComplete);
        cellToActivateBonus.tryToDamage(GemColors.NONE, EntityExplosionTypes.JET, false);
        removeOwnPiece();
    }

    private void damageLaunchArea()
    {
        var launchDelay = parameter(GameParametersKeys.GLIDER_LAUNCH_DELAY);
        view?.shake(cellToActivateBonus, [cellToActivateBonus], ShakeTypes.JET, isInverted: true);
        haptics?.invoke(HapticEventType.GliderLaunched);
        removeWallsInside(pattern);
        blockForAWhile(cellToActivateBonus, BlockPurpose.ALL, blockTime + launchDelay);
        new WaveDamageDealer(model.clock) { launchDelay = launchDelay, waveExplosionCoef = 0 }.applyDamage(
            cellToActivateBonus, targets, target =>
            {
                blockForAWhile(target, BlockPurpose.ALL, blockTime);
                strike(target, struck => damage(struck, EntityExplosionTypes.JET));
            }, removeUncoveredItems);
        damageNeighbors(targets);
        predictor.predict(targets);
        predictor.predict(cellToActivateBonus);
    }

    /// <summary>What stands beside plain pieces that are about to go feels it a moment later.</summary>
    private void damageNeighbors(List<Cell> region)
    {
        var neighbors = new List<Cell>();
        foreach (var struck in region)
            neighbors.AddRange(getNeighborsOfPlainPiece(struck).Where(cell => cell != cellToActivateBonus && !targets.Contains(cell)));
        foreach (var neighbor in neighbors)
            blockForAWhile(neighbor, BlockPurpose.ALL, blockTime);
        new WaveDamageDealer(model.clock) { launchDelay = 0, waveExplosionCoef = 0 }.damageNeighboursAfterDelay(
            cellToActivateBonus, neighbors, EntityExplosionTypes.JET, parameter(GameParametersKeys.CELL_BLOCK_AFTER_EXPLOSION_TIME));
    }

    private void launch(int index, DoubleBonusTypes doubleBonusType, Action onComplete)
    {
        if (selectTargetCell(index) is not { } target)
        {
            model.clock.after(0, () => onLanded(onComplete));
            return;
        }
        onTargetSelected?.Invoke(target);
        var flight = new GliderFlight(cellToActivateBonus, target, index + 1, doubleBonusType, view == null ? null : view.isOnScreen);
        view?.launchGlider(flight);
        model.clock.after(GliderFlight.LAUNCH_DELAY + flight.duration, () =>
        {
            view?.landGlider(flight);
            view?.shake(target, [target], ShakeTypes.JET);
            damageTarget(target, doubleBonusType);
            onDamageAppliedToTargetCell?.Invoke(target);
            haptics?.invoke(HapticEventType.GliderLanded);
            model.removeDestroyedEnities();
            gliderHelper.clearReservedCell(target);
            removeUncoveredItems();
            onLanded(onComplete);
        });
    }

    /// <summary>The best cell, or else any that can be seen; null on a field of one cell.</summary>
    private Cell? selectTargetCell(int index)
    {
        var beside = new List<Cell>(model.getNeighborCells(cellToActivateBonus.positionInModel, false, false));
        var best = gliderHelper.getGliderTargets(cellToActivateBonus, beside, model.chance.range(0, GOALS));
        if (best.Count > 0)
            return best[index % best.Count];
        var others = Array.FindAll(model.getAllCells(), cell => cell != cellToActivateBonus && !cell.isHidden());
        return others.Length > 0 ? model.chance.pick(others) : null;
    }

    private void damageTarget(Cell target, DoubleBonusTypes doubleBonusType)
    {
        raiseCellAboutToBeDamaged(target);
        if (createCarriedBonus(target, doubleBonusType) is { } carried)
        {
            onBehaviourCreated(carried);
            carried.prepareToRun();
            raiseCellDamaged(target);
            carried.run(() => onBehaviourRemoved(carried));
            return;
        }
        predictor.predict(target);
        damageNeighbors([target]);
        if (hasBareBonus(target))
        {
            setOff(target);
        }
        else
        {
            target.tryToDamage(GemColors.NONE, EntityExplosionTypes.JET_ACTION, false);
            blockForAWhile(target, BlockPurpose.FALLING, parameter(GameParametersKeys.CELL_BLOCK_AFTER_EXPLOSION_TIME));
        }
        raiseCellDamaged(target);
    }

    private BaseBonusBehaviour? createCarriedBonus(Cell target, DoubleBonusTypes doubleBonusType) => doubleBonusType switch
    {
        DoubleBonusTypes.JET_BOMB => new GliderBombBehaviour(target, levelController),
        DoubleBonusTypes.JET_ROCKET_V => new GliderRocketBehaviour(target, levelController, BonusTypes.ROCKET_V),
        DoubleBonusTypes.JET_ROCKET_H => new GliderRocketBehaviour(target, levelController, BonusTypes.ROCKET_H),
        _ => null,
    };

    private void onLanded(Action onComplete)
    {
        if (--_flights > 0)
            return;
        model.activeBonusCounter--;
        onComplete();
    }
}
