/*
 * Strikes the blast area of a bomb in one pass when a carried bomb goes off at its landing cell.
 * prepareToRun has to come first: it works out the targets, blocks them and raises the counter of
 * active bonuses, and run then uses those targets. run tears down walls, hits neighbours outside
 * the area, damages the area itself, and calls complete only after EFFECT_TIME on the model's
 * clock.
 */
using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Bonus.Behaviours;
using Velmora.Game.Match3.Bonus.Patterns;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Glider;

/// <summary>The bomb that a glider has carried goes off where it lands, on all its cells at once.</summary>
public sealed class GliderBombBehaviour(Cell cell, ILevelController levelController)
    : BaseBonusBehaviour(cell, levelController, BonusTypes.BOMB)
{
    /// <summary>Seconds for which the field waits for the blast.</summary>
    public const float EFFECT_TIME = 0.5f;

    public override void prepareToRun()
    {
        targets = PatternsOfExplosions.bomb.getExplodeAreaByPattern(cellToActivateBonus);
        blockTargets(BlockPurpose.ALL);
        model.activeBonusCounter++;
    }

    public override void run(Action onComplete)
    {
        view?.explodeBomb(cellToActivateBonus, targets, EntityExplosionTypes.BOMB);
        haptics?.onGliderBombExploded();
        removeWallsInside(PatternsOfExplosions.bomb);
        view?.shake(cellToActivateBonus, targets, ShakeTypes.EXPLOSION);
        // Goes before the loop below, because it reads the gem colour of each target while the
        // pieces there are still untouched by this blast.
        damageNeighbors();

        // The landing cell is added so that it is predicted, blocked and damaged along with the
        // targets.
        List<Cell> area = [.. targets, cellToActivateBonus];
        predictor.predict(area);
        var lockTime = parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME);
        foreach (var target in area)
        {
            blockForAWhile(target, BlockPurpose.ALL, lockTime);
            raiseCellAboutToBeDamaged(target);
            if (hasBareBonus(target))
                setOff(target);
            else
                damage(target, EntityExplosionTypes.BOMB);
            raiseCellDamaged(target);
        }
        removeUncoveredItems();
        model.clock.after(EFFECT_TIME, () => complete(onComplete));
    }

    private void damageNeighbors()
    {
        foreach (var target in targets)
        {
            // A neighbour may be tried once for each target it borders, each time with that
            // target's colour; a target without a piece passes NONE.
            var color = target.entity?.gemColor ?? GemColors.NONE;
            foreach (var neighbor in getNeighborsOfPlainPiece(target))
                if (neighbor != cellToActivateBonus && !targets.Contains(neighbor))
                    neighbor.tryToDamage(color, EntityExplosionTypes.BOMB, true);
        }
    }
}
