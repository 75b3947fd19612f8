namespace Velmora.Game.Match3.Model;

/// <summary>What two bonuses do when they are swapped into each other. JET stands for the glider.</summary>
public enum DoubleBonusTypes
{
    NONE = 0,
    ROCKET_BOMB = 1,
    RAINBOW_RAINBOW = 2,
    JET_JET = 3,
    ROCKET_ROCKET = 4,
    BOMB_BOMB = 5,
    JET_BOMB = 6,
    JET_ROCKET_H = 7,
    JET_ROCKET_V = 8,
    RAINBOW_BOMB = 9,
    RAINBOW_JET = 10,
    RAINBOW_ROCKET = 11,
}
