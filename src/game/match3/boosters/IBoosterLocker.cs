namespace Velmora.Game.Match3.Boosters;

/// <summary>Knows which boosters the player has not reached yet.</summary>
public interface IBoosterLocker
{
    /// <summary>The answer for the two gliders.</summary>
    bool areBoostersLocked();

    bool areBoosterOfTypeLocked(PreGameBoosterTypes type);

    bool areBoosterOfTypeLocked(InGameBoosterTypes type);

    /// <summary>The first level on which it can be used.</summary>
    int getFirstLevel(PreGameBoosterTypes type);

    int getFirstLevel(InGameBoosterTypes type);
}
