using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Account.Levels;

/// <summary>Shows the player's place to the screens.</summary>
public sealed class LevelProgressionContext : DataContext
{
    public const string NAME = "levelProgression";

    public LevelProgressionContext(ILevelProgression levelProgression)
    {
        currentLevel = levelProgression.getLevelNumber();
        levelProgression.currentLevelChanged += () => currentLevel = levelProgression.getLevelNumber();
        updateCurrentLevel();
    }

    public int currentLevel
    {
        get => getValue<int>();
        private set => setValue(value);
    }

    /// <summary>Whether the player has won all levels that there are. The room keeps it up to date.</summary>
    public bool hasNoLevels
    {
        get => getValue<bool>();
        set => setValue(value);
    }

    /// <summary>The number from before the level was played, until the level screen moves on.</summary>
    public int levelOnStart
    {
        get => getValue<int>();
        private set => setValue(value);
    }

    public void updateCurrentLevel() => levelOnStart = currentLevel;
}
