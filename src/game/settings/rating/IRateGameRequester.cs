namespace Velmora.Game.Settings.Rating;

/// <summary>Offers the player to review the game in the store that it came from.</summary>
public interface IRateGameRequester
{
    /// <summary>Whether there is such a store.</summary>
    bool isAvailable { get; }

    void requestRateGame();
}
