namespace Velmora.Spare.Economy;

/// <summary>
/// Stars that last as long as the game runs. Nothing uses them today: the stars that the player owns are part of the
/// progress.
/// </summary>
public interface IPlayerStarsManager
{
    /// <summary>Called with each new count.</summary>
    Action<int>? starsChanges { get; set; }

    void AddStars(int addValue);
}
