namespace Velmora.Game.Match3.Model;

/// <summary>What the hammer booster strikes in a cell.</summary>
public enum HammerDamageType
{
    COOKIE = 0,
    GEM = 1,
    BALL = 2,
    BONUS = 3,
    MIDDLE_LAYER_MODIFIER = 4,
    LOWER_LAYER_MODIFIER = 5,
    ENTITY_MODIFIER = 6,
    ADDITIONAL_MOVES = 7,
    PENCIL = 8,
    NUT = 9,
    RING_BOX = 10,
    FLOWER_BOX = 11,
    WOODEN_PLANK = 12,
}
