using Velmora.Game.Account.Progress;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>
/// Reads and writes the player's place in the saved progress. Where the sequence skips a block of ids, the numbers that the player
/// sees go on without a gap.
/// </summary>
public sealed class LevelProgression : ILevelProgression
{
    private readonly IPlayerPersistenceManager _playerPersistenceManager;
    private readonly ILevelPersistenceMetadata _levelPersistenceMetadata;

    public LevelProgression(
        IPlayerPersistenceManager playerPersistenceManager, ILevelPersistenceMetadata levelPersistenceMetadata)
    {
        _playerPersistenceManager = playerPersistenceManager;
        _levelPersistenceMetadata = levelPersistenceMetadata;
        _playerPersistenceManager.onSetPlayerData += _ => currentLevelChanged();
    }

    public event Action currentLevelChanged = () => { };

    private PlayerData? player => _playerPersistenceManager.player;

    public LevelID getCurrentLevelId() => withVersion(player?.currentLevel ?? 1);

    public LevelID getPreviousLevelId() => withVersion(player?.currentLevel - 1 ?? 1);

    public LevelID getNextLevelId() => withVersion(player?.nextLevel ?? 1);

    public void setCurrentLevel(int levelId, int version)
    {
        player!.levelVersion = version;
        player.currentLevel = levelId;
        currentLevelChanged();
    }

    public LevelID getMaxLevel() => _levelPersistenceMetadata.getMaxLevel();

    public void gotoNextLevel()
    {
        player!.currentLevel = player.nextLevel;
        player.stake.clear();
        player.currentLevelNumber = getLevelNumber();
        player.levelVersion = _levelPersistenceMetadata.getMaxLevelVersion(player.currentLevel);
        // A won level must survive whatever happens next.
        _playerPersistenceManager.saveSoon();
        currentLevelChanged();
    }

    public void gotoPreviousLevel()
    {
        if (player!.currentLevel < 2)
            return;
        player.currentLevel--;
        player.levelVersion = _levelPersistenceMetadata.getMaxLevelVersion(player.currentLevel);
        currentLevelChanged();
    }

    /// <summary>More has become known of the levels, and perhaps of the one that the player is at.</summary>
    public void refresh() => currentLevelChanged();

    public int getLevelNumber() => player?.levelNumber ?? 1;

    private LevelID withVersion(int level) => new(level, _levelPersistenceMetadata.getMaxLevelVersion(level));
}
