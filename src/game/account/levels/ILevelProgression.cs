using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>The player's place in the sequence of levels.</summary>
public interface ILevelProgression
{
    event Action currentLevelChanged;

    LevelID getCurrentLevelId();

    LevelID getPreviousLevelId();

    LevelID getNextLevelId();

    void setCurrentLevel(int levelId, int version);

    LevelID getMaxLevel();

    void gotoNextLevel();

    void gotoPreviousLevel();

    /// <summary>The number that the player sees, which can differ from the level's id.</summary>
    int getLevelNumber();
}
