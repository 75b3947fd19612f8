namespace Velmora.Game.Match3.Model;

/// <summary>What a generator drops onto the field. A number counts the hit points of the piece, or the layers of ice on it.</summary>
public enum GeneratorDropTypes
{
    NONE = 0,
    COOKIE_1 = 1,
    COOKIE_2 = 2,
    COOKIE_3 = 3,
    NUTS_1 = 4,
    NUTS_2 = 5,
    NUTS_3 = 6,
    VERT_ROCKET = 7,
    HORIZ_ROCKET = 8,
    GLIDER = 9,
    BOMB = 10,
    RANDOM_BONUS = 11,
    ICE_1 = 12,
    ICE_2 = 13,
    RANDOM_GEM = 14,
    BALL_1 = 15,
    BALL_2 = 16,
    BALL_3 = 17,
}
