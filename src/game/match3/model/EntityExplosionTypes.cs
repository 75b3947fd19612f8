/*
 * Labels a blast by what set it off, a gem, one bonus, a merged pair or a field element; BOMB_BOMB
 * is 11 here but 5 in DoubleBonusTypes, so never cast between them.
 */
namespace Velmora.Game.Match3.Model;

/// <summary>The kind of blast that damages a cell.</summary>
public enum EntityExplosionTypes
{
    NONE = 0,
    GEM = 1,
    RAINBOW_GEM = 2,
    COMBINATION = 3,
    BOMB = 4,
    JET = 5,
    JET_ACTION = 6,
    ROCKET = 7,
    ROCKET_V = 8,
    ROCKET_H = 9,
    RAINBOW = 10,
    BOMB_BOMB = 11,
    JET_JET = 12,
    RAINBOW_RAINBOW = 13,
    ROCKET_ROCKET = 14,
    JET_BOMB = 15,
    JET_ROCKET = 16,
    ROCKET_BOMB = 17,
    RAINBOW_BOMB = 18,
    RAINBOW_ROCKET = 19,
    RAINBOW_JET = 20,
    KEY_CHEST = 21,
    PIE = 22,
    FLOWER_BOX = 23,
}
