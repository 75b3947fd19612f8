using Velmora.Game.Content.Parameters;
using Velmora.Game.Match3.Engine;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Behaviours;

/// <summary>A rainbow that was swapped with another bonus turns its targets into such bonuses, which soon go off one by one.</summary>
public sealed class RainbowSpawnBonusStrategy(ILevelController levelController, DoubleBonusTypes doubleBonusType) : RainbowDamageStrategy
{
    private const int MAX_EXTRA_STEPS = 3;

    private readonly int _steps = levelController.gameParameters.getIntValue(GameParametersKeys.STEPS_TO_ACTIVATE_BONUS_SPAWNED_BY_RAINBOW);

    public override bool isPartnerStruckWithOthers => true;

    public override void strike(Cell target)
    {
        var kind = chooseBonus();
        if (kind == BonusTypes.NONE)
            return;
        if (!target.isAllowedToSpawnBonus())
        {
            target.tryToDamage(GemColors.NONE, EntityExplosionTypes.RAINBOW, false);
            return;
        }
        if (target.entity is { } gem)
            levelController.entityPool.modifyEntity(gem, EntityTypes.BONUS, (int)kind);
        else
            target.entity = levelController.entityPool.createEntity(target, EntityTypes.BONUS, (int)kind);
        target.entity!.isBonusActive = true;
        target.entity.stepsToActivate = _steps + levelController.levelModel.chance.range(0, MAX_EXTRA_STEPS + 1);
    }

    private BonusTypes chooseBonus()
    {
        switch (doubleBonusType)
        {
            case DoubleBonusTypes.RAINBOW_BOMB:
                return BonusTypes.BOMB;
            case DoubleBonusTypes.RAINBOW_JET:
                return BonusTypes.GLIDER;
            case DoubleBonusTypes.RAINBOW_ROCKET:
                return levelController.levelModel.chance.range(0, 2) == 0 ? BonusTypes.ROCKET_H : BonusTypes.ROCKET_V;
            default:
                Log.error("Undefined double bonus type for rainbow : " + doubleBonusType);
                return BonusTypes.NONE;
        }
    }
}
