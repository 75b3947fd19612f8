using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>A bomb, or two of them: its piece goes at once, and a moment later everything around it.</summary>
public sealed class BombBehaviour(Cell cell, ILevelController levelController) : BaseBonusBehaviour(cell, levelController, BonusTypes.BOMB)
{
    public override void run(Action onComplete)
    {
        var launchDelay = parameter(GameParametersKeys.BOMB_LAUNCH_DELAY);
        var lockTime = parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME);
        var kind = ExplosionTypeHelper.getExplosionType(BonusTypes.BOMB, cellToActivateBonus.entity!.doubleBonusType);
        predictor.predict(cellToActivateBonus);
        predictor.predict(targets);
        view?.explodeBomb(cellToActivateBonus, targets, kind);
        haptics?.onBombExploded(kind);
        removeWallsInside(pattern);

        var wave = new WaveDamageDealer(model.clock) { launchDelay = launchDelay, waveExplosionCoef = 0 };
        wave.applyDamage(cellToActivateBonus, targets, target =>
        {
            blockForAWhile(target, BlockPurpose.ALL, lockTime);
            strike(target, struck => damage(struck, EntityExplosionTypes.BOMB));
        }, () => complete(onComplete));
        wave.damageNeighboursAfterDelay(cellToActivateBonus, getCellsBeside(), EntityExplosionTypes.BOMB, lockTime);
        view?.shake(cellToActivateBonus, targets, ShakeTypes.EXPLOSION);

        blockForAWhile(cellToActivateBonus, BlockPurpose.ALL, lockTime + launchDelay);
        cellToActivateBonus.tryToDamage(GemColors.NONE, EntityExplosionTypes.BOMB, false);
        removeOwnPiece();
    }

    /// <summary>The cells beside the area that feel the pieces at its edge go. A cell counts once for each of those.</summary>
    private List<Cell> getCellsBeside()
    {
        var beside = new List<Cell>();
        foreach (var target in targets)
            foreach (var neighbor in getNeighborsOfPlainPiece(target))
                if (neighbor != cellToActivateBonus && (!targets.Contains(neighbor) || hasBareBonus(neighbor)))
                    beside.Add(neighbor);
        return beside;
    }
}
