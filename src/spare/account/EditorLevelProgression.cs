/*
 * Keeps the editor's current level as two stored numbers, its id and its version, and reads them
 * anew at each question. Steps to a neighbour end in setCurrentLevel, which saves before it raises
 * currentLevelChanged, so that listeners already read the new level. The version of a neighbour is
 * the highest that the metadata knows for it.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Match3.Model;
using Velmora.Spare.Core;

namespace Velmora.Spare.Account;

/// <summary>The place of whoever edits levels, kept in the stored settings.</summary>
public sealed class EditorLevelProgression(ILevelPersistenceMetadata levelPersistenceMetadata) : ILevelProgression
{
    private readonly StoredSettings _settings = World.current.settings;

    public event Action currentLevelChanged = () => { };

    public LevelID getCurrentLevelId() => new(_settings.getInt(ApplicationConstants.OPEN_LEVEL_PREFS_KEY, 1), _settings.getInt(ApplicationConstants.OPEN_LEVEL_VERSION_PREFS_KEY));

    /// <summary>
    /// Checks no bound: at level 1 it gives id 0, so gotoPreviousLevel looks first.
    /// </summary>
    public LevelID getPreviousLevelId() => withVersion(getLevelNumber() - 1);

    public LevelID getNextLevelId() => withVersion(getLevelNumber() + 1);

    public void setCurrentLevel(int levelId, int version)
    {
        _settings.setInt(ApplicationConstants.OPEN_LEVEL_PREFS_KEY, levelId);
        _settings.setInt(ApplicationConstants.OPEN_LEVEL_VERSION_PREFS_KEY, version);
        _settings.save();
        currentLevelChanged();
    }

    public LevelID getMaxLevel() => levelPersistenceMetadata.getMaxLevel();

    public void gotoNextLevel()
    {
        // With 40 as the highest level, 39 goes on to 40, while 40 stays and raises no event.
        if (getLevelNumber() < getMaxLevel().id)
            go(getNextLevelId());
    }

    public void gotoPreviousLevel()
    {
        if (getLevelNumber() >= 2)
            go(getPreviousLevelId());
    }

    public int getLevelNumber() => getCurrentLevelId().id;

    /// <summary>Goes on with the newest version of the current level.</summary>
    public void onLevelsDownloaded()
    {
        // Only the version is written; currentLevelChanged isn't raised.
        _settings.setInt(ApplicationConstants.OPEN_LEVEL_VERSION_PREFS_KEY, levelPersistenceMetadata.getMaxLevelVersion(getLevelNumber()));
        _settings.save();
    }

    private void go(LevelID level) => setCurrentLevel(level.id, level.version);

    private LevelID withVersion(int level) => new(level, levelPersistenceMetadata.getMaxLevelVersion(level));
}
