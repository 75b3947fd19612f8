namespace Velmora.Game.Match3.Model;

/// <summary>The difficulty label of a level, read by rewards and presentation.</summary>
public enum LevelComplexity
{
    EASY = 0,
    NORMAL = 1,
    HARD = 2,
    TOO_HARD = 3,
}
