using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>Two rainbows: all walls fall, then a wave runs over the whole field.</summary>
public sealed class RainbowRainbowBehaviour(Cell cell, ILevelController levelController)
    : BaseBonusBehaviour(cell, levelController, BonusTypes.RAINBOW)
{
    /// <summary>Seconds between the start and the fall of the walls.</summary>
    public const float EFFECT_TIME = 0.3f;

    public override void prepareToRun() => model.activeBonusCounter++;

    public override void run(Action onComplete)
    {
        targets = [.. model.getAllCells()];
        blockTargets(BlockPurpose.ALL);
        predictor.predict(model.getAllCells());
        view?.explodeRainbows(cellToActivateBonus);
        view?.shake(cellToActivateBonus, targets, ShakeTypes.RR);
        haptics?.onTwoRanbowMergedSuperExplosion();
        model.clock.after(EFFECT_TIME, () =>
        {
            foreach (var target in targets)
                ExplosionWalls.removeWallByExplosion(target, cellToActivateBonus, EntityExplosionTypes.RAINBOW_RAINBOW);
            new WaveDamageDealer(model.clock).applyDamage(cellToActivateBonus, targets, onDamageApplied, () => complete(onComplete));
        });
    }

    private void onDamageApplied(Cell target)
    {
        blockForAWhile(target, BlockPurpose.ALL, parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME));
        strike(target, struck => damage(struck, EntityExplosionTypes.RAINBOW_RAINBOW));
        if (target == cellToActivateBonus)
            removeOwnPiece();
    }
}
