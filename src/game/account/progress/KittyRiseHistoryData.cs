namespace Velmora.Game.Account.Progress;

/// <summary>One step of the player's way through the kitty rise.</summary>
public record struct KittyRiseHistoryData
{
    public int totalProgression;
    public int lives;
    public int previousLives;
    public int platform;
    public ActionType actionType;
    public int levelsOnPlatform;

    public enum ActionType
    {
        Status = 0,
        Win = 1,
        Lose = 2,
    }
}
