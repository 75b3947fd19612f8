/*
 * Scans the content folders and keeps, for each configuration name and level number, the file with
 * the highest version. The constructor and refresh() both lead to read(), which reuses files that
 * haven't changed and puts new dictionaries in place at its end; lookups take no lock and use
 * whichever are there. Files of the first folder are the game's own and get fewer checks. Those of
 * later folders are checked in full and fall back to an earlier good state when they fail, so one
 * faulty file doesn't stop the others.
 */
using System.Text;
using Velmora.Game.Account.Levels;
using Velmora.Game.Content.Configs;
using Velmora.Game.Economy.Rewards;

namespace Velmora.Server.Content;

/// <summary>
/// The configurations and levels that the server hands out: those of the game and, from a folder of its own, newer ones.
/// </summary>
public sealed class ServerContent
{
    /// <summary>
    /// The order counts: the first is the game's own folder, and on equal versions a later folder
    /// wins. Null entries are skipped.
    /// </summary>
    private readonly string?[] _folders;
    private readonly Lock _refreshing = new();
    /// <summary>
    /// The states of files whose failure has been logged; a faulty file is named again only after
    /// its time or length has changed.
    /// </summary>
    private readonly HashSet<(string path, DateTime changed, long length)> _unreadable = [];
    /// <summary>
    /// Replaced as a whole and not changed in place, so that somebody who is going through the old
    /// one isn't disturbed by a refresh.
    /// </summary>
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
        // read() compares with the present dictionaries and adds to _unreadable, so two must not
        // run at once.
        lock (_refreshing)
            return read();
    }

    /// <summary>
    /// Compares objects, not contents: newest() hands back the same object for an unchanged file,
    /// so another object means that something was read anew. With equal counts, a removed key shows
    /// as a new one that the old dictionary lacks.
    /// </summary>
    private static bool hasChanged<K, F>(Dictionary<K, F> old, Dictionary<K, F> now) where K : notnull where F : ContentFile =>
        old.Count != now.Count || now.Any(entry => !old.TryGetValue(entry.Key, out var before) || before != entry.Value);

    private (bool hasNewConfigs, bool hasNewLevels) read()
    {
        // Levels come first, since readConfig checks special levels against these new ones and not
        // against those of the last refresh.
        var levels = newest(filesIn("Levels", "*.*"), readLevel, _levels.Values, level => level.level);
        var configs = newest(filesIn("Configs", "*.json").Concat(filesIn("Server/Configs", "*.json")),
            info => readConfig(info, levels.ContainsKey), _configs.Values, config => config.name);
        foreach (var config in configs.Values)
            if (_configs.TryGetValue(config.name, out var before) && before.version == config.version && before.text != config.text)
                Log.warning($"[ServerContent] {config.path} has changed, but not its \"version\": no game that runs takes it in");
        // Has to be worked out before the next line replaces the old dictionaries.
        var changed = (hasChanged(_configs, configs), hasChanged(_levels, levels));
        (_configs, _levels) = (configs, levels);
        // Sorted by name, so that the order of the dictionary has no influence. A single
        // configuration of version 2 gives 17 * 31 + 2 = 529; the mask keeps the sum from going
        // negative.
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
            // On equal versions the later file wins, while an older version never replaces a newer
            // one. The version is asked for only when two files share a key, so that a lone level
            // of the game's own needn't be loaded here.
            if (file != null && (!found.TryGetValue(getKey(file), out var other) || other.version <= file.version))
                found[getKey(file)] = file;
        }
        return found;
    }

    private ConfigFile? readConfig(FileInfo info, Func<int, bool> hasLevel)
    {
        // A known file gets here only when it is no longer current. It is then read in full, and
        // the known state stays if that fails; a file met for the first time goes to readShipped.
        if (isOwn(info, "Configs") || isOwn(info, "Server/Configs"))
            // What a developer changes meanwhile may have a slip in it.
            return findKnown(info, _configs.Values) is { } known
                ? tryRead(info, static file => ConfigFile.read(file, file.FullName)) ?? known
                : tryRead(info, ConfigFile.readShipped);
        return readNewer(info, _configs.Values, (file, from) =>
        {
            var config = ConfigFile.read(file, from);
            if ((config?.config as LevelsConfig)?.findMissingSpecialLevel(hasLevel) is { } missing)
                throw new InvalidDataException($"there is no special level {missing}, for which a keepsake would wait for good");
            // Kept only once the check above has passed, and not when the text came from the copy
            // itself.
            if (config != null && from == file.FullName)
                LastGood.keep(from, Encoding.UTF8.GetBytes(config.text));
            return config;
        });
    }

    /// <summary>The game's own levels are whole.</summary>
    private LevelFile? readLevel(FileInfo info) =>
        isOwn(info, "Levels") ? LevelFile.read(info) : readNewer(info, _levels.Values, LevelFile.readChecked);

    /// <summary>What a file said before it became faulty goes on counting, also after the host has been started again.</summary>
    private F? readNewer<F>(FileInfo info, IEnumerable<F> known, Func<FileInfo, string, F?> read) where F : ContentFile
    {
        var copy = LastGood.pathOf(info.FullName);
        // Tries the file, then what memory holds for its path, then the copy on disk, which is
        // reached only when nothing is known yet, as at the first read.
        return tryRead(info, file => read(file, file.FullName))
            ?? findKnown(info, known)
            ?? (File.Exists(copy) ? tryRead(info, file => read(file, copy)) : null);
    }

    private static F? findKnown<F>(FileInfo info, IEnumerable<F> known) where F : ContentFile =>
        known.FirstOrDefault(file => file.path == info.FullName);

    /// <summary>Whether a file is one of the game's.</summary>
    private bool isOwn(FileInfo info, string kind) =>
        _folders[0] is { } own && info.DirectoryName == Path.GetFullPath(Path.Combine(own, kind));

    private F? tryRead<F>(FileInfo info, Func<FileInfo, F?> read) where F : ContentFile
    {
        try
        {
            return read(info);
        }
        catch (Exception error)
        {
            // A copy that fails after its file has the same key, and so isn't logged again. The
            // length of a file that has vanished meanwhile can't be asked, hence the 0.
            if (_unreadable.Add((info.FullName, info.LastWriteTimeUtc, info.Exists ? info.Length : 0)))
                Log.error($"[ServerContent] {info.Name} can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Keeps the order of the folders and sorts by name within each, since newest() lets the later
    /// of two equal versions win.
    /// </summary>
    private IEnumerable<FileInfo> filesIn(string kind, string pattern) => _folders
        .Where(folder => folder != null && Directory.Exists(Path.Combine(folder, kind)))
        .SelectMany(folder => new DirectoryInfo(Path.Combine(folder!, kind)).EnumerateFiles(pattern).OrderBy(file => file.Name));
}
