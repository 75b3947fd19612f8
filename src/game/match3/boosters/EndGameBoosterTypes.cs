namespace Velmora.Game.Match3.Boosters;

/// <summary>The packs of moves offered when a level runs out of them, from the first offer to the last.</summary>
public enum EndGameBoosterTypes
{
    MOVES = 0,
    MOVES_PLUS_ROCKET = 1,
    MOVES_PLUS_BOMB = 2,
    MOVES_PLUS_RAINBOW_AND_GLIDER = 3,
    MOVES_PLUS_BONUSES = 4,
    LOT_MOVES_PLUS_BONUSES = 5,
    COUNT = 6,
}
