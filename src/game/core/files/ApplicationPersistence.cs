using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Core.Files;

/// <summary>Keeps its values in one file, which is written when the game pauses.</summary>
public sealed class ApplicationPersistence<T> : IApplicationPersistence<T>
{
    private readonly string? _dataPath;
    private readonly Dictionary<string, T> _storage;

    /// <param name="filename">The name of the file.</param>
    /// <param name="applicationActions">Tells when the game pauses.</param>
    /// <param name="cacheFolder">Whether the values can be had again and may go with the cache.</param>
    public ApplicationPersistence(string filename, IApplicationActions applicationActions, bool cacheFolder)
    {
        var options = World.current.options;
        var folder = cacheFolder ? options.cacheFolder : options.dataFolder;
        _dataPath = folder == null ? null : Path.Combine(folder, filename);
        _storage = read();
        applicationActions.onPause += save;
    }

    public IEnumerable<string> keys => _storage.Keys;

    public void getValue(string key, [MaybeNull] out T value) => _storage.TryGetValue(key, out value);

    public void setValue(string key, T value) => _storage[key] = value;

    public void remove(string key) => _storage.Remove(key);

    public bool hasValue(string key) => _storage.ContainsKey(key);

    private Dictionary<string, T> read()
    {
        if (!File.Exists(_dataPath))
            return [];
        try
        {
            return JsonMapper.read<Dictionary<string, T>>(File.ReadAllText(_dataPath));
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    /// <summary>Writes the file now.</summary>
    public void save()
    {
        if (_dataPath == null)
            return;
        try
        {
            AtomicFile.write(_dataPath, JsonMapper.write(_storage));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[ApplicationPersistence] {error.Message}");
        }
    }
}
