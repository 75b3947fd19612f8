namespace Velmora.Game.Match3.Boosters;

/// <summary>The boosters chosen before a level.</summary>
public enum PreGameBoosterTypes
{
    ROCKET = 0,
    BOMB = 1,
    TWO_GLIDERS = 2,
    RAINBOW = 3,
}
