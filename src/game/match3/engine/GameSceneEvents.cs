namespace Velmora.Game.Match3.Engine;

/// <summary>Messages about the life of a level.</summary>
public static class GameSceneEvents
{
    /// <summary>
    /// Within the very change of the progress that notes the win, before anything shows it. Whoever counts won levels listens to
    /// this: what they note here is saved with the win, or not at all.
    /// </summary>
    public const string LevelWon = "levelWon";

    /// <summary>The win begins to show.</summary>
    public const string LevelCompleted = "levelCompleted";
    public const string PlayerMadeFirstMove = "playerMadeFirstMove";
    public const string LevelFailed = "levelFailed";
    public const string LevelExit = "levelExit";
    public const string PreLevelBonusesShown = "preLevelBonusesShown";
    public const string LevelStarted = "levelStarted";
}
