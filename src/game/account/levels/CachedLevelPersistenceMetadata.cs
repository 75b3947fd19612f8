using System.Globalization;
using Velmora.Engine;
using Velmora.Game.Content.Levels;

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
        var levels = gatherLevels();
        var maxId = levels.Select(level => level.id).DefaultIfEmpty(0).Max();
        _maxLevel = new LevelID(maxId, levels.Where(level => level.id == maxId).Select(level => level.version).DefaultIfEmpty(-1).Max());
    }

    public virtual void setLevel(LevelID level)
    {
        if (level.id > _maxLevel.id)
            _maxLevel = level;
        else
            knownVersions(level.id).Add(level.version);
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
    protected List<int> findVersions(int levelId) => !Directory.Exists(_cachePath) ? [] :
        [.. Directory.EnumerateFiles(_cachePath, $"{levelId}.*.bytes").Select(path => parse(path).version)];

    private static LevelID parse(string path)
    {
        var parts = Path.GetFileName(path).Split('.');
        return new LevelID(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    private List<int> knownVersions(int levelId)
    {
        if (!_versions.TryGetValue(levelId, out var versions))
            _versions[levelId] = versions = findVersions(levelId);
        return versions;
    }

    private List<LevelID> gatherLevels()
    {
        var levels = new List<LevelID>();
        try
        {
            if (Directory.Exists(_cachePath))
                foreach (var path in Directory.EnumerateFiles(_cachePath, "*.bytes"))
                    levels.Add(parse(path));
        }
        catch (Exception error) when (error is FormatException or OverflowException or IOException or IndexOutOfRangeException)
        {
            Log.error($"[{GetType().Name}] Gather level data failed: {error.Message}");
        }
        return levels;
    }
}
