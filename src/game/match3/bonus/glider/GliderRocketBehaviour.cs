/*
 * Fires a row or a column of damage from the landing cell, as the rocket type decides.
 * prepareToRun must run first, since it fills and blocks the targets that run hands to a
 * WaveDamageDealer. The dealer calls onDamageApplied for a cell that the wave strikes and
 * completes the bonus through its last callback, so run itself never waits.
 */
using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>The rocket that a glider has carried fires from where it lands.</summary>
public sealed class GliderRocketBehaviour(Cell cell, ILevelController levelController, BonusTypes rocketType)
    : BaseBonusBehaviour(cell, levelController, rocketType)
{
    private readonly bool _isVertical = rocketType == BonusTypes.ROCKET_V;

    public override void prepareToRun()
    {
        // The null-forgiving mark relies on a rocket type being passed in; a type without a
        // pattern gives null and would throw here.
        targets = PatternsOfExplosions.getSimpleExplodePatternByType(bonusType)!.getExplodeAreaByPattern(cellToActivateBonus);
        blockTargets(BlockPurpose.ALL);
        model.activeBonusCounter++;
    }

    public override void run(Action onComplete)
    {
        view?.launchRocket(cellToActivateBonus, targets, ExplosionTypeHelper.getExplosionTypeByBonusType(bonusType));
        haptics?.onGliderRocketExploded();
        predictor.predict(targets);
        damageBesideLine(cellToActivateBonus, _isVertical);
        new WaveDamageDealer(model.clock) { launchDelay = 0, waveExplosionCoef = AnimationParameters.ROCKET_WAVE_EXPLOSTION_DELAY_COEF }
            .applyDamage(cellToActivateBonus, targets, onDamageApplied, () => complete(onComplete));
        view?.shake(cellToActivateBonus, targets, ShakeTypes.ROCKET);
        model.removeDestroyedEnities();
    }

    private void onDamageApplied(Cell target)
    {
        // The cells beside the line come first, while the target still has the piece it had when
        // the wave arrived.
        damageBesideLine(target, _isVertical);
        blockForAWhile(target, BlockPurpose.ALL, parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME));
        raiseCellAboutToBeDamaged(target);
        if (hasBareBonus(target))
            setOff(target);
        else
            damage(target, EntityExplosionTypes.ROCKET);
        // Walls fall cell by cell as the wave arrives, unlike the bomb, which removes them before
        // any damage.
        ExplosionWalls.removeWallByExplosion(target, cellToActivateBonus, ExplosionTypeHelper.getExplosionTypeByBonusType(bonusType));
        raiseCellDamaged(target);
    }
}
