using Velmora.Game.Match3.Boosters;
using Velmora.Game.Match3.Fill;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Match3.Engine;

/// <summary>
/// The game around a level: which level is to be played, what a win pays, who must hear of it. The rules of the field never
/// ask it anything, so a level also runs on its own.
/// </summary>
public interface ILevelSurroundings
{
    LevelID currentLevel { get; }

    /// <summary>Whether the level is one of those that are won when their moves run out.</summary>
    bool isBonusLevel { get; }

    /// <summary>Whether the level is one that offers no more moves and pays no coins.</summary>
    bool isSpecialLevel { get; }

    /// <summary>Whether the level is played once, for a reward.</summary>
    bool isOneShotLevel { get; }

    /// <summary>By which numbers new pieces are chosen.</summary>
    FillSettings fillSettings { get; }

    /// <summary>The description of the current level, null when it is not on this device. The level gets a copy.</summary>
    LevelVO? loadLevel();

    /// <summary>Fetches the current level from the server.</summary>
    Task downloadLevel();

    bool hasLives();

    /// <summary>Tells everyone who listens for <see cref="GameSceneEvents"/>.</summary>
    void tell(string message);

    /// <summary>Sees to it that the next level is here and up to date. The win waits for it, though not for ever.</summary>
    Task prepareNextLevel();

    /// <summary>
    /// Makes changes to the progress that are saved all at once: whoever is killed at that moment finds all of them or none.
    /// </summary>
    void changeTogether(Action changes) => changes();

    /// <summary>Goes on to the next level and pays for the one that was won, with an extra for what a bonus level brought.</summary>
    LevelCompleteData completeLevel(int bonusTargetCount);

    /// <summary>Notes the reward of a chest in a won level, which the player is handed later. Where there is no player, nothing.</summary>
    void promiseChest(int level, int rewardId)
    {
    }

    /// <summary>Stores the progress on the server; ends when it answers, whatever it says.</summary>
    Task uploadProgress();

    /// <summary>The player has made a move or used a booster, and so played with all that was put into the level.</summary>
    void onPlayed()
    {
    }

    /// <summary>The level is lost, unless the player gets more moves.</summary>
    void endTry()
    {
    }

    /// <summary>The pack of moves that is sold when the moves run out, the first one being 0.</summary>
    MovePack getMovePack(int index);

    /// <summary>The boosters that the player has chosen for the start of the level.</summary>
    IReadOnlyList<PreGameBoosterTypes> startBoosters { get; }

    /// <summary>Takes a booster that came onto the field out of the player's stock.</summary>
    void spendBooster(PreGameBoosterTypes boosterType);

    /// <summary>The crystals that each bonus brings that goes off after the win.</summary>
    int crystalsForBonus { get; }

    /// <summary>Pays crystals that the player has won on the field.</summary>
    void earnCrystals(int amount);

    /// <summary>Takes a used booster out of the player's stock.</summary>
    void spendBooster(InGameBoosterTypes boosterType);
}
