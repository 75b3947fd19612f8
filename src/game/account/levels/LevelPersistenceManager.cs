using Newtonsoft.Json;
using Velmora.Game.Core.Binary;
using Velmora.Game.Core.Json;
using Velmora.Game.Match3.Model;

namespace Velmora.Game.Account.Levels;

/// <summary>Keeps downloaded levels in a folder, one file for each version. They are written one at a time, in order.</summary>
public sealed class LevelPersistenceManager : ILevelPersistenceManager, IAsyncLevelPersistenceManager, IDisposable
{
    private readonly string _cachePath;
    private readonly CancellationTokenSource _ended = new();
    private Task _lastWrite = Task.CompletedTask;
    private LevelID? _lastLevel;
    private LevelContainerVO? _lastContainer;

    public LevelPersistenceManager(string cachePath)
    {
        _cachePath = cachePath;
        try
        {
            if (File.Exists(cachePath))
                File.Move(cachePath, cachePath + ".unreadable", true);
            Directory.CreateDirectory(cachePath);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The levels that come with the game need no folder.
            Log.error($"[LevelPersistenceManager] no levels can be kept in [\"{cachePath}\"]. Reason : {error.Message}");
        }
    }

    public LevelContainerVO? getLevel(int levelId, int version) => getLevel(new LevelID(levelId, version));

    public LevelContainerVO? getLevel(LevelID levelId)
    {
        if (levelId == _lastLevel)
            return _lastContainer;
        var path = pathOf(levelId.id, levelId.version);
        if (!File.Exists(path) || read(path) is not { } container)
            return null;
        _lastLevel = levelId;
        _lastContainer = container;
        return container;
    }

    public void setLevel(LevelVO levelVO, LevelID levelId, int timestamp) => setLevelAsync(levelVO, levelId, timestamp).forget();

    public void setLevel(LevelContainerVO levelContainer) => setLevelAsync(levelContainer).forget();

    public Task setLevelAsync(LevelVO levelVO, LevelID levelId, int timestamp) => setLevelAsync(
        new LevelContainerVO { data = levelVO, level = levelId.id, version = levelId.version, timestamp = timestamp });

    public Task setLevelAsync(LevelContainerVO levelContainer) => _lastWrite = writeAfter(_lastWrite, levelContainer);

    /// <summary>Drops what is still waiting to be written.</summary>
    public void Dispose() => _ended.Cancel();

    private static LevelContainerVO? read(string path)
    {
        string text;
        try
        {
            text = BinaryText.read(File.ReadAllBytes(path));
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.error($"[LevelPersistenceManager] can't load data from [\"{path}\"]. Reason : {error.Message}");
            return null;
        }
        try
        {
            return text == "" ? null : JsonMapper.read<LevelContainerVO>(text);
        }
        catch (JsonException error)
        {
            Log.error($"[LevelPersistenceManager] can't deserialize data from [\"{path}\"]. Reason : {error.Message}");
            return null;
        }
    }

    private async Task writeAfter(Task earlier, LevelContainerVO container)
    {
        await Task.WhenAny(earlier);
        await World.current.loop.onWorker(() => write(container), _ended.Token);
        // The file may have replaced the one that is remembered.
        _lastLevel = null;
    }

    private void write(LevelContainerVO container)
    {
        try
        {
            AtomicFile.write(pathOf(container.level, container.version), BinaryText.toBytes(JsonMapper.write(container)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Whoever waits must not take the level for stored.
            throw new IOException(
                $"[LevelPersistenceManager] level {container.level}.{container.version} serialization error: {error.Message}", error);
        }
    }

    private string pathOf(int level, int version) => Path.Combine(_cachePath, $"{level}.{version}.bytes");
}
