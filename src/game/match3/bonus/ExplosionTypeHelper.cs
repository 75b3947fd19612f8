using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus;

/// <summary>The kind of blast that each bonus makes.</summary>
public static class ExplosionTypeHelper
{
    /// <summary>The blast of a pair, or of the single bonus where there is none.</summary>
    public static EntityExplosionTypes getExplosionType(BonusTypes bonusType, DoubleBonusTypes doubleBonusType) =>
        doubleBonusType == DoubleBonusTypes.NONE
            ? getExplosionTypeByBonusType(bonusType)
            : getExplosionTypeByDoubleBonusType(doubleBonusType);

    public static EntityExplosionTypes getExplosionTypeByBonusType(BonusTypes type) => type switch
    {
        BonusTypes.ROCKET_V => EntityExplosionTypes.ROCKET_V,
        BonusTypes.ROCKET_H => EntityExplosionTypes.ROCKET_H,
        BonusTypes.GLIDER => EntityExplosionTypes.JET,
        BonusTypes.BOMB => EntityExplosionTypes.BOMB,
        BonusTypes.RAINBOW => EntityExplosionTypes.RAINBOW,
        _ => EntityExplosionTypes.NONE,
    };

    public static EntityExplosionTypes getExplosionTypeByDoubleBonusType(DoubleBonusTypes doubleBonusType) => doubleBonusType switch
    {
        DoubleBonusTypes.BOMB_BOMB => EntityExplosionTypes.BOMB_BOMB,
        DoubleBonusTypes.JET_JET => EntityExplosionTypes.JET_JET,
        DoubleBonusTypes.RAINBOW_RAINBOW => EntityExplosionTypes.RAINBOW_RAINBOW,
        DoubleBonusTypes.ROCKET_ROCKET => EntityExplosionTypes.ROCKET_ROCKET,
        DoubleBonusTypes.JET_BOMB => EntityExplosionTypes.JET_BOMB,
        DoubleBonusTypes.JET_ROCKET_H or DoubleBonusTypes.JET_ROCKET_V => EntityExplosionTypes.JET_ROCKET,
        DoubleBonusTypes.ROCKET_BOMB => EntityExplosionTypes.ROCKET_BOMB,
        DoubleBonusTypes.RAINBOW_BOMB => EntityExplosionTypes.RAINBOW_BOMB,
        DoubleBonusTypes.RAINBOW_ROCKET => EntityExplosionTypes.RAINBOW_ROCKET,
        DoubleBonusTypes.RAINBOW_JET => EntityExplosionTypes.RAINBOW_JET,
        _ => EntityExplosionTypes.NONE,
    };
}
