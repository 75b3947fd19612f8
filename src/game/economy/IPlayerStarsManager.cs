namespace Velmora.Game.Economy;

/// <summary>Stars that last as long as the game runs.</summary>
public interface IPlayerStarsManager
{
    /// <summary>Called with each new count.</summary>
    Action<int>? starsChanges { get; set; }

    void AddStars(int addValue);
}
