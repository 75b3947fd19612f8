namespace Velmora.Game.Match3.Engine;

/// <summary>Messages about the life of a level.</summary>
public static class GameSceneEvents
{
    public const string LevelCompleted = "levelCompleted";
    public const string PlayerMadeFirstMove = "playerMadeFirstMove";
    public const string LevelFailed = "levelFailed";
    public const string LevelExit = "levelExit";
    public const string PreLevelBonusesShown = "preLevelBonusesShown";
    public const string LevelStarted = "levelStarted";
}
