using Velmora.Game.Content.Configs;

namespace Velmora.Server.Content;

/// <summary>
/// The configurations and levels that the server hands out: those of the game and, from a folder of its own, newer ones.
/// </summary>
public sealed class ServerContent
{
    /// <summary>Beside the configurations of a host: a copy of each as it could last be read.</summary>
    private const string LAST_GOOD = "lastGood";

    private readonly string?[] _folders;
    private readonly Lock _refreshing = new();
    private readonly HashSet<(string path, DateTime changed, long length)> _unreadable = [];
    private Dictionary<string, ConfigFile> _configs = [];
    private Dictionary<int, LevelFile> _levels = [];

    public ServerContent(params string?[] folders)
    {
        _folders = folders;
        refresh();
    }

    public IEnumerable<ConfigFile> configs => _configs.Values;

    /// <summary>Changes whenever a configuration does.</summary>
    public int packVersion { get; private set; }

    /// <summary>The newest version of every level, in order.</summary>
    public IEnumerable<LevelFile> levels => _levels.Values.OrderBy(level => level.level);

    /// <summary>The configuration of that type, or null.</summary>
    public T? findConfig<T>() where T : BaseConfig => _configs.GetValueOrDefault(ConfigNames.getConfigNameByClass<T>())?.config as T;

    /// <summary>Whether the games can pay a reward. A prize that names none has 0.</summary>
    public bool isReward(int id) => id != 0 && (findConfig<RewardsConfig>() is not { } rewards || rewards.getReward(id) != null);

    public LevelFile? findLevel(int level) => _levels.GetValueOrDefault(level);

    /// <summary>Reads the folders again where something in them has changed, and says what has.</summary>
    public (bool hasNewConfigs, bool hasNewLevels) refresh()
    {
        lock (_refreshing)
            return read();
    }

    private static bool hasChanged<K, F>(Dictionary<K, F> old, Dictionary<K, F> now) where K : notnull where F : ContentFile =>
        old.Count != now.Count || now.Any(entry => !old.TryGetValue(entry.Key, out var before) || before != entry.Value);

    private (bool hasNewConfigs, bool hasNewLevels) read()
    {
        var configs = newest(filesIn("Configs", "*.json").Concat(filesIn("Server/Configs", "*.json")), readConfig, _configs.Values,
            config => config.name);
        var levels = newest(filesIn("Levels", "*.*"), readLevel, _levels.Values, level => level.level);
        var changed = (hasChanged(_configs, configs), hasChanged(_levels, levels));
        (_configs, _levels) = (configs, levels);
        packVersion = configs.Values.OrderBy(config => config.name)
            .Aggregate(17, (sum, config) => unchecked(sum * 31 + config.version) & int.MaxValue);
        return changed;
    }

    private Dictionary<K, F> newest<K, F>(
        IEnumerable<FileInfo> files, Func<FileInfo, F?> read, IEnumerable<F> known, Func<F, K> getKey)
        where K : notnull where F : ContentFile
    {
        var byPath = known.ToDictionary(file => file.path);
        var found = new Dictionary<K, F>();
        foreach (var info in files)
        {
            var file = byPath.TryGetValue(info.FullName, out var before) && before.isCurrent(info) ? before : tryRead(info, read);
            if (file != null && (!found.TryGetValue(getKey(file), out var other) || other.version <= file.version))
                found[getKey(file)] = file;
        }
        return found;
    }

    /// <summary>What a file said before it became faulty goes on counting, also after the host has been started again.</summary>
    private ConfigFile? readConfig(FileInfo info)
    {
        var lastGood = Path.Combine(info.DirectoryName!, LAST_GOOD, info.Name);
        if (tryRead(info, static file => ConfigFile.read(file)) is { } config)
        {
            if (!isOwn(info, "Configs") && !isOwn(info, "Server/Configs"))
                keep(config, lastGood);
            return config;
        }
        return _configs.Values.FirstOrDefault(known => known.path == info.FullName)
            ?? (File.Exists(lastGood) ? tryRead(info, file => ConfigFile.read(file, lastGood)) : null);
    }

    private static void keep(ConfigFile config, string path)
    {
        try
        {
            AtomicFile.write(path, config.json.ToString());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.warning($"[ServerContent] {path} can't be written: {error.Message}");
        }
    }

    /// <summary>Whether a file is one of the game's.</summary>
    private bool isOwn(FileInfo info, string kind) =>
        _folders[0] is { } own && info.DirectoryName == Path.GetFullPath(Path.Combine(own, kind));

    /// <summary>The game's own levels are whole. One that somebody has put here may be half copied, and is read to find out.</summary>
    private LevelFile? readLevel(FileInfo info)
    {
        var level = LevelFile.read(info);
        if (!isOwn(info, "Levels"))
            _ = level?.version;
        return level;
    }

    private F? tryRead<F>(FileInfo info, Func<FileInfo, F?> read) where F : ContentFile
    {
        try
        {
            return read(info);
        }
        catch (Exception error)
        {
            if (_unreadable.Add((info.FullName, info.LastWriteTimeUtc, info.Exists ? info.Length : 0)))
                Log.error($"[ServerContent] {info.Name} can't be read: {error.Message}");
            return null;
        }
    }

    private IEnumerable<FileInfo> filesIn(string kind, string pattern) => _folders
        .Where(folder => folder != null && Directory.Exists(Path.Combine(folder, kind)))
        .SelectMany(folder => new DirectoryInfo(Path.Combine(folder!, kind)).EnumerateFiles(pattern).OrderBy(file => file.Name));
}
