using static Velmora.Game.Match3.Model.EntityExplosionTypes;

namespace Velmora.Game.Match3.Model;

/// <summary>Which blasts count as what.</summary>
public static class ExplosionTypeExtensions
{
    /// <summary>A bonus or a pair of bonuses went off. A lone rainbow only picks gems.</summary>
    public static bool isBonusExplosionType(this EntityExplosionTypes type) => type is >= BOMB and <= RAINBOW_JET and not RAINBOW;

    /// <summary>Anything stronger than a match.</summary>
    public static bool isSuperExplosion(this EntityExplosionTypes type) => type > COMBINATION;

    /// <summary>A match, whatever made it.</summary>
    public static bool isMatch(this EntityExplosionTypes type) => type is GEM or RAINBOW_GEM or COMBINATION;
}
