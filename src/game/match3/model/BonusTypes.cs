namespace Velmora.Game.Match3.Model;

/// <summary>The kind of a bonus piece.</summary>
public enum BonusTypes
{
    /// <summary>A match that makes no bonus.</summary>
    SIMPLE = -1,
    NONE = 0,
    ROCKET_V = 1,
    ROCKET_H = 2,
    GLIDER = 3,
    BOMB = 4,
    RAINBOW = 5,
    MAX = 6,
}
