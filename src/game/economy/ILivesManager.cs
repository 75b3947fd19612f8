namespace Velmora.Game.Economy;

/// <summary>The player's lives, which come back one by one, also while the game is closed.</summary>
public interface ILivesManager
{
    /// <summary>Raised with the lives now and before.</summary>
    event Action<int, int> onLivesChanged;

    /// <summary>Raised at a refill with the lives, the seconds to the next one and the unlimited seconds as they were before.</summary>
    event Action<(int currentLives, int currentSeconds, int unlimitedLivesSeconds)> onLivesChangedToMax;

    /// <summary>Raised with the lives after the loss.</summary>
    event Action<int> onLifeLost;

    event Action<bool> onUnlimitedModeChanged;

    /// <summary>Begins to count, with what happened while the game was closed.</summary>
    void start();

    /// <summary>Five lives, counted from now.</summary>
    void setDefaultValues();

    /// <summary>The lives, never below 0.</summary>
    int getLives();

    /// <summary>Whether the player may start a level.</summary>
    bool hasLives();

    void removeLife();

    void removeAllLives();

    void addLife();

    /// <summary>Adds lives, also beyond the usual most.</summary>
    void addLives(int amount);

    void update(float df);

    /// <summary>Catches up the time spent away.</summary>
    void onBecameActive();

    int getSecondsToNewLife();

    /// <summary>The seconds that one life takes to come back.</summary>
    int getSecondsToRegenerateLife();

    /// <summary>The seconds of unlimited lives left; below 0 when there are none.</summary>
    int getUnlimitedLivesSeconds();

    bool hasMaxLives();

    void setLivesToMax();

    void setUnlimitedLives(int minutes);

    bool areLivesUnlimited();

    /// <summary>Whether the level that is played costs no life, however it ends.</summary>
    bool isLevelFree => false;

    void resetUnlimitedLives();

    int lives { get; }
}
