/*
 * Wraps the ordinary progression and answers with a special level while one is on. setSpecialLevel
 * switches it on, and gotoNextLevel or disableSpecialLevel switches it off. The number is held
 * twice, here and in the saved player data, and isSpecial asks that both agree. Level numbers and
 * the maximum level come from the wrapped progression throughout.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Progress;
using Velmora.Game.Content.Configs;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Rooms.Screens.Special;

/// <summary>The player's place among the levels, in front of which a special level stands while one is switched on.</summary>
public sealed class SpecialItemLevelProgression(
    ILevelProgression levelProgression, ILevelPersistenceMetadata metadata, IPlayerPersistenceManager progress,
    IConfigProvider configProvider)
    : ILevelProgression, ILevelProgressionSwitcher
{
    /// <summary>
    /// Zero for none. It isn't saved, so a new instance starts with the ordinary level.
    /// </summary>
    private int _specialLevelId;

    /// <summary>
    /// Null until the first move made through this class; till then the wrapped progression
    /// answers.
    /// </summary>
    private LevelID? _previousLevelId;

    /// <summary>
    /// Subscribers are handed to the wrapped progression, so switching a special level on or off
    /// raises nothing here.
    /// </summary>
    public event Action currentLevelChanged
    {
        add => levelProgression.currentLevelChanged += value;
        remove => levelProgression.currentLevelChanged -= value;
    }

    private LevelsConfig levels => configProvider.getConfig<LevelsConfig>();

    public LevelID getCurrentLevelId() =>
        isSpecial() ? new LevelID(_specialLevelId, metadata.getMaxLevelVersion(_specialLevelId)) : levelProgression.getCurrentLevelId();

    public LevelID getPreviousLevelId() => _previousLevelId ?? levelProgression.getPreviousLevelId();

    public LevelID getNextLevelId()
    {
        var next = levelProgression.getNextLevelId();
        return isSpecial() && next.id > levels.specialLevelTo ? new LevelID(levels.specialLevelFrom, 0) : next;
    }

    public void setCurrentLevel(int levelId, int version)
    {
        _previousLevelId = getCurrentLevelId();
        levelProgression.setCurrentLevel(levelId, version);
    }

    public LevelID getMaxLevel() => levelProgression.getMaxLevel();

    public void gotoNextLevel()
    {
        // Read before anything changes, since the answer depends on isSpecial.
        _previousLevelId = getCurrentLevelId();
        if (!isSpecial())
        {
            levelProgression.gotoNextLevel();
            return;
        }
        // The ordinary progression isn't moved; only the special number goes on, and past the end
        // it starts over. In a range of 101 to 110, 104 leads to 105 and 110 to 101.
        progress.player.specialLevel = _specialLevelId < levels.specialLevelTo ? _specialLevelId + 1 : levels.specialLevelFrom;
        // In a range of one level the saved number stays the same, and isSpecial would remain true
        // without this.
        disableSpecialLevel();
    }

    public void gotoPreviousLevel() => levelProgression.gotoPreviousLevel();

    /// <summary>Never that of a special level: features and live events unlock by this number.</summary>
    public int getLevelNumber() => levelProgression.getLevelNumber();

    /// <summary>
    /// Zero or less switches the special level off but leaves the saved number alone, so the next
    /// offer can start from it.
    /// </summary>
    public void setSpecialLevel(int levelID)
    {
        _specialLevelId = levelID;
        if (levelID > 0)
            progress.player.specialLevel = levelID;
    }

    public void disableSpecialLevel() => _specialLevelId = 0;

    /// <summary>Not once the keepsake has been won on another device.</summary>
    public bool isSpecial() => _specialLevelId > 0 && _specialLevelId == progress.player.specialLevel;
}
