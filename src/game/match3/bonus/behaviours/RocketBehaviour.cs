using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>A rocket, alone, with another rocket or with a bomb. Its blows run outwards along its lines.</summary>
public sealed class RocketBehaviour(Cell cell, ILevelController levelController)
    : BaseBonusBehaviour(cell, levelController, cell.entity!.bonusType)
{
    private readonly bool _isVertical = cell.entity!.bonusType == BonusTypes.ROCKET_V;
    private readonly DoubleBonusTypes _doubleBonusType = cell.entity!.doubleBonusType;
    private readonly EntityExplosionTypes _explosionType =
        ExplosionTypeHelper.getExplosionType(cell.entity!.bonusType, cell.entity.doubleBonusType);

    public override void run(Action onComplete)
    {
        predictor.predict(targets);
        view?.launchRocket(cellToActivateBonus, targets, _explosionType);
        haptics?.onRocketLaunched();
        new WaveDamageDealer(model.clock) { launchDelay = 0, waveExplosionCoef = AnimationParameters.ROCKET_WAVE_EXPLOSTION_DELAY_COEF }
            .applyDamage(cellToActivateBonus, targets, onDamageApplied, () => complete(onComplete));
        blockForAWhile(cellToActivateBonus, BlockPurpose.ALL, parameter(GameParametersKeys.ROCKET_EXPLOSION_CELL_LOCK_TIME));
        view?.shake(cellToActivateBonus, targets, ShakeTypes.ROCKET);
    }

    private void onDamageApplied(Cell target)
    {
        damageBesideLine(target, _isVertical);
        damageWalls(target);
        blockForAWhile(target, BlockPurpose.ALL, parameter(GameParametersKeys.BOMB_EXPLOSION_CELL_LOCK_TIME));
        strike(target, struck => damage(struck, _explosionType));
        haptics?.onCellDamagedByRocket();
        if (target == cellToActivateBonus)
            removeOwnPiece();
    }

    /// <summary>A rocket breaks the walls across its way. A lone cookie that stops it keeps the wall behind it.</summary>
    private void damageWalls(Cell target)
    {
        var way = target.positionInModel - cellToActivateBonus.positionInModel;
        if (_doubleBonusType == DoubleBonusTypes.ROCKET_BOMB)
        {
            var isInRows = Math.Abs(way.y) <= 1;
            var isInColumns = Math.Abs(way.x) <= 1;
            target.removeCellWall(isInRows, isInRows, isInColumns, isInColumns);
        }
        else if (way == (0, 0))
        {
            var isPair = _doubleBonusType != DoubleBonusTypes.NONE;
            target.removeCellWall(isPair || !_isVertical, isPair || !_isVertical, isPair || _isVertical, isPair || _isVertical);
        }
        else
        {
            var passes = !target.hasCookie();
            target.removeCellWall(
                way.y == 0 && (passes || way.x > 0), way.y == 0 && (passes || way.x < 0),
                way.x == 0 && (passes || way.y > 0), way.x == 0 && (passes || way.y < 0));
        }
    }
}
