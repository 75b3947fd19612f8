/*
 * Keeps the texts of configurations on disk, and in memory an index of the version stored for each
 * name. The constructor fills the index from the file names; version lookups use only the index,
 * and loadFromCache opens the file it points to. storeToCache writes the file, then updates the
 * index and then raises onConfigStored, so listeners already find the new version. Without a cache
 * folder nothing is read or written, and versions stay 0. Failed writes go to onError, while
 * failed reads and deletions are only logged.
 */
using System.Globalization;
using Velmora.Game.Core.Binary;

namespace Velmora.Game.Content.Configs;

/// <summary>
/// One file for each configuration, named by name and version. A new version is written whole before the old one goes, so
/// that there is always one that can be read.
/// </summary>
public sealed class ConfigCache : IConfigCache
{
    private const string packVersionFileName = "packVersion.json";

    private readonly string cacheExtension = ".cache";
    private readonly Dictionary<string, int> configsVersions = [];
    private int _packVersion;

    public ConfigCache(string folderName)
    {
        if (World.current.options.cacheFolder is not { } root)
            return;
        cachePath = Path.Combine(root, folderName.Length == 0 ? "Configs" : folderName);
        // The path is already set, so after a failure here storing is still tried, and what was
        // read before the failure is kept.
        try
        {
            Directory.CreateDirectory(cachePath);
            readPackVersion();
            readVersions();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error("[ConfigCache] can't read the cache. Reason: " + error.Message);
        }
    }

    public event Action<string, int> onConfigStored = delegate { };

    public event Action<Exception> onError = delegate { };

    public string cachePath { get; } = "";

    /// <summary>
    /// Gives 0 for a name that isn't cached, which CacheConfigProvider doesn't take as newer than a
    /// shipped version of 0 or more.
    /// </summary>
    public int getConfigVersion(string configName) => configsVersions.GetValueOrDefault(configName);

    /// <summary>
    /// An empty text stands both for a name that isn't cached and for a file that can't be read; in
    /// the second case the index keeps its entry.
    /// </summary>
    public string loadFromCache(string configName)
    {
        if (!configsVersions.TryGetValue(configName, out var version))
        {
            Log.error($"[ConfigCache] config [{configName}] doesn't exist");
            return "";
        }
        try
        {
            using var file = File.OpenRead(pathOf(configName, version));
            return BinaryText.read(file);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.error($"[ConfigCache] can't load [{configName}]. Reason: {error.Message}");
            return "";
        }
    }

    public void storeToCache(string configName, int version, string configToStore)
    {
        if (cachePath.Length == 0)
            return;
        // Letters and digits alone also keep out the underscore that readVersions splits at:
        // "my_shop_3" would give three parts and be skipped at the next start.
        if (!isName(configName))
        {
            Log.error($"[ConfigCache] refused to store a config with the name [{configName}]");
            return;
        }
        try
        {
            AtomicFile.write(pathOf(configName, version), BinaryText.toBytes(configToStore));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            onError(error);
            return;
        }
        // Going from version 4 to 5 deletes the file of 4. Storing 5 again has written to the same
        // path, so deleting there would remove the new text.
        if (configsVersions.TryGetValue(configName, out var oldVersion) && oldVersion != version)
            delete(pathOf(configName, oldVersion));
        configsVersions[configName] = version;
        onConfigStored(configName, version);
    }

    public int getPackVersion() => _packVersion;

    public void storePackVersion(int packVersion)
    {
        // An empty path is no existing folder either, so this also covers a game without a cache
        // folder.
        if (!Directory.Exists(cachePath))
            return;
        // Set before the write, so the new number holds for this run even if the file can't be
        // written.
        _packVersion = packVersion;
        try
        {
            AtomicFile.write(Path.Combine(cachePath, packVersionFileName), packVersion.ToString(CultureInfo.InvariantCulture));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            onError(error);
        }
    }

    /// <summary>Names become file names, and some come from outside.</summary>
    private static bool isName(string name) => name.Length is > 0 and <= 64 && name.All(char.IsAsciiLetterOrDigit);

    /// <summary>
    /// Version 12 of "shop" becomes "shop_12.cache". readVersions takes the name apart again, so
    /// both must change together.
    /// </summary>
    private string pathOf(string name, int version) =>
        Path.Combine(cachePath, $"{name}_{version.ToString(CultureInfo.InvariantCulture)}{cacheExtension}");

    private void readPackVersion()
    {
        var path = Path.Combine(cachePath, packVersionFileName);
        if (File.Exists(path))
            int.TryParse(File.ReadAllText(path), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _packVersion);
    }

    private void readVersions()
    {
        // The newest file first: a game that ended between writing a version and deleting the one before leaves both.
        foreach (var file in new DirectoryInfo(cachePath).GetFiles("*" + cacheExtension).OrderByDescending(file => file.LastWriteTimeUtc))
        {
            var parts = Path.GetFileNameWithoutExtension(file.Name).Split('_');
            if (parts.Length != 2 || !int.TryParse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var version))
                continue;
            // The file written last wins, even if its version number is lower; the others of that
            // name are deleted.
            if (configsVersions.TryAdd(parts[0], version))
                continue;
            Log.error($"[ConfigCache] only one file per config must be present [{file.FullName}]");
            delete(file.FullName);
        }
    }

    /// <summary>
    /// A file that can't be deleted does no harm to the store that just succeeded: readVersions
    /// meets it again at the next start.
    /// </summary>
    private static void delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error(error.Message);
        }
    }
}
