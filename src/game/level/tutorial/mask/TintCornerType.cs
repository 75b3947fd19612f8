namespace Velmora.Game.Level.Tutorial.Mask;

/// <summary>
/// What a tile of the mask looks like. The plain names are open tiles with these corners rounded, the inverse ones dark tiles
/// with these corners cut away.
/// </summary>
public enum TintCornerType
{
    EMPTY = 0,
    FULL = 1,
    LEFT_UP = 2,
    RIGHT_UP = 3,
    RIGHT_DOWN = 4,
    LEFT_DOWN = 5,
    INVERSE_LEFT_UP = 6,
    INVERSE_RIGHT_UP = 7,
    INVERSE_RIGHT_DOWN = 8,
    INVERSE_LEFT_DOWN = 9,
    RIGHT_LEFT_UP = 10,
    RIGHT_LEFT_DOWN = 11,
    UP_DOWN_LEFT = 12,
    UP_DOWN_RIGHT = 13,
    UP_DOWN_RIGHT_LEFT = 14,
    INVERSE_RIGHT_LEFT_UP = 15,
    INVERSE_RIGHT_LEFT_DOWN = 16,
    INVERSE_UP_DOWN_LEFT = 17,
    INVERSE_UP_DOWN_RIGHT = 18,
    INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPLEFT = 19,
    INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_UPRIGHT = 20,
    INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNLEFT = 21,
    INVERSE_UP_DOWN_RIGHT_LEFT_EMPTY_DOWNRIGHT = 22,
    INVERSE_UP_DOWN_RIGHT_LEFT_FULL = 23,
    INVERSE_LEFT_UP_RIGHT_DOWN = 24,
    INVERSE_RIGHT_UP_LEFT_DOWN = 25,
}
