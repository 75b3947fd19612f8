namespace Velmora.Game.Match3.Model;

/// <summary>The kind of piece that stands in a cell. The numbers are part of stored levels.</summary>
public enum EntityTypes
{
    NONE = 0,
    GEM = 1,
    BONUS = 2,
    INGREDIENT = 3,
    COOKIE = 4,
    TULIP = 5,
    ADDITIONAL_MOVES = 6,
    KEY = 7,
    NUT = 8,
    RING_BOX = 9,
    NO_RING_BOX = 10,
    BALL = 11,
    CRYSTAL = 12,
}
