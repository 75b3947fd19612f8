using Velmora.Game.Account.Levels;
using Velmora.Game.Match3.Model;

namespace Velmora.Tests.Game.Content.Levels;

/// <summary>Levels in memory, which can be told to fail.</summary>
public sealed class LevelStore : ILevelPersistenceManager, IAsyncLevelPersistenceManager, ICachedLevelPersistenceMetadata
{
    public readonly Dictionary<LevelID, LevelContainerVO> levels = [];
    public readonly List<LevelID> known = [];
    public Exception? failure;

    public event Action onLevelStored = delegate { };

    public void setLevel(LevelVO levelVO, LevelID levelId, int timestamp) => setLevel(
        new LevelContainerVO { level = levelId.id, version = levelId.version, timestamp = timestamp, data = levelVO });

    public void setLevel(LevelContainerVO levelContainer) =>
        levels[new LevelID(levelContainer.level, levelContainer.version)] = levelContainer;

    public Task setLevelAsync(LevelVO levelVO, LevelID levelId, int timestamp)
    {
        if (failure != null)
            return Task.FromException(failure);
        setLevel(levelVO, levelId, timestamp);
        return Task.CompletedTask;
    }

    public Task setLevelAsync(LevelContainerVO levelContainer) =>
        setLevelAsync(levelContainer.data!, new LevelID(levelContainer.level, levelContainer.version), levelContainer.timestamp);

    public LevelContainerVO? getLevel(LevelID levelId) => levels.GetValueOrDefault(levelId);

    public LevelContainerVO? getLevel(int levelId, int version) => getLevel(new LevelID(levelId, version));

    public void setLevel(LevelID level)
    {
        known.Add(level);
        onLevelStored();
    }

    public List<int> getLevelVersions(int levelId) => [.. levels.Keys.Where(level => level.id == levelId).Select(level => level.version)];

    public LevelID getMaxLevel() => levels.Keys.MaxBy(level => level.id) ?? new LevelID(0, -1);

    public int getMaxLevelVersion(int currentLevel) => getLevelVersions(currentLevel).DefaultIfEmpty(-1).Max();
}
