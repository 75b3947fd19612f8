namespace Velmora.Game.Match3.Model;

/// <summary>What a match or a bonus can be awarded for.</summary>
public enum AwardTypes
{
    NONE = 0,
    MATCH_3 = 2,
    MATCH_4 = 3,
    MATCH_5 = 4,
    ROCKET_BONUS = 5,
    GLIDER_BONUS = 6,
    BOMB_BONUS = 7,
    RAINBOW_BONUS = 8,
}
