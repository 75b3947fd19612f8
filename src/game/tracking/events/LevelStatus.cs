namespace Velmora.Game.Tracking.Events;

/// <summary>How an attempt at a level ended.</summary>
public enum LevelStatus
{
    NONE = 0,
    WIN = 1,
    LOSE = 2,
    EXIT = 3,
    ERROR = 4,
}
