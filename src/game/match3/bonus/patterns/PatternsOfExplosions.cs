using System.Runtime.CompilerServices;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Bonus.Patterns;

/// <summary>The pattern of each bonus. Patterns keep nothing, so all levels share them.</summary>
public static class PatternsOfExplosions
{
    public static readonly IExplosionPattern glider = new GliderExplosionPattern();
    public static readonly IExplosionPattern bomb = new BombExplosionPattern();

    private static readonly IExplosionPattern _rainbow = new RainbowExplosionPattern();
    private static readonly IExplosionPattern _row = new RocketExplosionPattern(isVertical: false);
    private static readonly IExplosionPattern _column = new RocketExplosionPattern(isVertical: true);
    private static readonly IExplosionPattern _pairs = new SuperExplosionPattern();

    /// <summary>Makes them now, so that the first blast doesn't.</summary>
    public static void initialize() => RuntimeHelpers.RunClassConstructor(typeof(PatternsOfExplosions).TypeHandle);

    /// <summary>The pattern of the bonus in a cell, or null without one.</summary>
    public static IExplosionPattern? getExplodePatternByType(Cell cell) =>
        cell.entity is { } entity ? getExplodePatternByType(entity.bonusType, entity.doubleBonusType) : null;

    public static IExplosionPattern? getExplodePatternByType(BonusTypes bonusType, DoubleBonusTypes doubleBonusType) =>
        doubleBonusType != DoubleBonusTypes.NONE ? _pairs : getSimpleExplodePatternByType(bonusType);

    public static IExplosionPattern? getSimpleExplodePatternByType(BonusTypes type) => type switch
    {
        BonusTypes.GLIDER => glider,
        BonusTypes.BOMB => bomb,
        BonusTypes.RAINBOW => _rainbow,
        BonusTypes.ROCKET_H => _row,
        BonusTypes.ROCKET_V => _column,
        _ => null,
    };
}
