using Newtonsoft.Json;
using Velmora.Game.Core.Json;
using Velmora.Game.Tracking.Events;

namespace Velmora.Game.Tracking;

/// <summary>A JSON file of the analytics in the data folder. Whatever goes wrong with it is logged, and the game goes on.</summary>
/// <param name="name">The file's name.</param>
/// <param name="owner">Who is named in the log.</param>
public sealed class TrackingFile(string name, string owner)
{
    private static readonly Shared<Pen> _sharedPen = new(static () => new Pen());

    private readonly Pen _pen = _sharedPen.value;
    private int _lastBegun;
    private int _lastWritten;

    /// <summary>Null in a game that keeps no files.</summary>
    public string? path { get; } = World.current.options.dataFolder is { } folder ? Path.Combine(folder, name) : null;

    /// <summary>What it holds; null when it is missing or can't be read.</summary>
    public T? read<T>() where T : class
    {
        try
        {
            return File.Exists(path) ? JsonMapper.readOptional<T>(File.ReadAllText(path), new TrackingEventConverter()) : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.error($"[{owner}] {name} can't be read and starts anew: {error.Message}");
            return null;
        }
    }

    public void write(object content) => report(tryWrite(content, ++_lastBegun));

    /// <summary>Writes on a worker; the content must not change any more.</summary>
    public async Task writeAside(object content)
    {
        var turn = ++_lastBegun;
        report(await World.current.loop.onWorker(() => tryWrite(content, turn)));
    }

    private string? tryWrite(object content, int turn)
    {
        lock (_pen)
        {
            // A slow worker must not put its older content over what a pause has written meanwhile.
            if (path == null || _pen.isPutAway || turn < _lastWritten)
                return null;
            _lastWritten = turn;
            try
            {
                AtomicFile.write(path, JsonMapper.write(content), ownerOnly: true);
                return null;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error.Message;
            }
        }
    }

    private void report(string? failure)
    {
        if (failure != null)
            Log.error($"[{owner}] {failure}");
    }

    /// <summary>Held while a file is written, so that no worker writes on after its game has ended.</summary>
    private sealed class Pen : IDisposable
    {
        public bool isPutAway { get; private set; }

        public void Dispose()
        {
            lock (this)
                isPutAway = true;
        }
    }
}
