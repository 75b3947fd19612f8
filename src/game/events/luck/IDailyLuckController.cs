namespace Velmora.Game.Events.Luck;

/// <summary>Offers the player one reward a day.</summary>
public interface IDailyLuckController
{
    void setTimeToNextRequest(int seconds);

    /// <summary>The day of the sequence, from 1; -1 before the server has said it.</summary>
    int getCurrentDailyLuckDay();
}
