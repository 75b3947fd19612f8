using System.Globalization;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Knows the downloaded levels by the names of their files.</summary>
public class CachedLevelPersistenceMetadata : ICachedLevelPersistenceMetadata
{
    private readonly string _cachePath;
    private readonly Dictionary<int, List<int>> _versions = [];
    private LevelID _maxLevel;

    public CachedLevelPersistenceMetadata(string cachePath)
    {
        _cachePath = cachePath;
        var levels = gatherLevels("*.bytes");
        var maxId = levels.Select(level => level.id).DefaultIfEmpty(0).Max();
        _maxLevel = new LevelID(maxId, levels.Where(level => level.id == maxId).Select(level => level.version).DefaultIfEmpty(-1).Max());
    }

    public event Action onLevelStored = delegate { };

    public virtual void setLevel(LevelID level)
    {
        if (level.id > _maxLevel.id)
            _maxLevel = level;
        else
            knownVersions(level.id).Add(level.version);
        onLevelStored();
    }

    public virtual List<int>? getLevelVersions(int levelId)
    {
        var versions = knownVersions(levelId);
        // The newest level counts from the moment it arrived, which can be before its file is written.
        if (levelId == _maxLevel.id && _maxLevel.version >= 0 && !versions.Contains(_maxLevel.version))
            versions.Add(_maxLevel.version);
        return versions;
    }

    public virtual LevelID getMaxLevel() => _maxLevel;

    public virtual int getMaxLevelVersion(int currentLevel) => getLevelVersions(currentLevel)!.DefaultIfEmpty(-1).Max();

    /// <summary>The versions of a level that lie in the folder now.</summary>
    protected List<int> findVersions(int levelId) => [.. gatherLevels($"{levelId}.*.bytes").Select(level => level.version)];

    /// <summary>Null for a file that the game has not written.</summary>
    private static LevelID? parse(string path) =>
        Path.GetFileName(path).Split('.') is [var id, var version, _]
        && int.TryParse(id, CultureInfo.InvariantCulture, out var idNumber)
        && int.TryParse(version, CultureInfo.InvariantCulture, out var versionNumber)
            ? new LevelID(idNumber, versionNumber)
            : null;

    private List<int> knownVersions(int levelId)
    {
        if (!_versions.TryGetValue(levelId, out var versions))
            _versions[levelId] = versions = findVersions(levelId);
        return versions;
    }

    private List<LevelID> gatherLevels(string pattern)
    {
        try
        {
            return Directory.Exists(_cachePath) ? [.. Directory.EnumerateFiles(_cachePath, pattern).Select(parse).OfType<LevelID>()] : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[{GetType().Name}] Gather level data failed: {error.Message}");
            return [];
        }
    }
}
