using System.Globalization;
using Velmora.Game.Content;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Knows the levels that ship with the game.</summary>
/// <param name="path">Their resource folder.</param>
public sealed class EmbeddedLevelsMetadata(string path) : ILevelPersistenceMetadata
{
    public const string LEVELS_METADATA_NAME = "maxLevelConfig";

    private readonly Dictionary<int, int> _versions = [];
    private LevelID? _maxLevel;

    public List<int>? getLevelVersions(int levelId) => null;

    public LevelID getMaxLevel() => _maxLevel ??= findMaxLevel();

    public int getMaxLevelVersion(int currentLevel)
    {
        if (!_versions.TryGetValue(currentLevel, out var version))
            _versions[currentLevel] = version = BuiltInContent.readText($"{path}/{currentLevel}") is { } text
                ? JsonMapper.read<LevelVersionContainerVO>(text).version
                : 0;
        return version;
    }

    // A build of the levels says which is the last one; without that note the files themselves do.
    private LevelID findMaxLevel()
    {
        if (BuiltInContent.readText($"{path}/{LEVELS_METADATA_NAME}") is { } text)
        {
            var last = JsonMapper.read<MaxLevelVersionContainerVO>(text);
            return new LevelID(last.level, last.version);
        }
        var folder = Path.Combine(BuiltInContent.root, path);
        var newest = !Directory.Exists(folder) ? 0 : Directory.EnumerateFiles(folder)
            .Select(file => int.TryParse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture, out var id) ? id : 0)
            .DefaultIfEmpty(0).Max();
        return newest == 0 ? new LevelID(1, -1) : new LevelID(newest, getMaxLevelVersion(newest));
    }
}
