using Newtonsoft.Json;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Progress;

/// <summary>A moment that outlives the game: kept in a file, which is written soon after each change and when the game pauses.</summary>
public sealed class TimestampHolder : ITimestampHolder
{
    private readonly string? _filename;
    private readonly Lock _writing = new();
    private volatile int _timestamp;

    /// <param name="applicationActions">Tells when the game pauses.</param>
    /// <param name="fullFilename">The whole path; null keeps nothing.</param>
    /// <param name="getInitialTimestamp">The value where the file is missing or can't be read.</param>
    public TimestampHolder(IApplicationActions applicationActions, string? fullFilename, Func<int> getInitialTimestamp)
    {
        _filename = fullFilename;
        _timestamp = read(fullFilename) ?? getInitialTimestamp();
        applicationActions.onPause += save;
    }

    public int timestamp
    {
        get => _timestamp;
        set
        {
            if (_timestamp == value)
                return;
            _timestamp = value;
            // A game that is killed must still know how far the server had come.
            if (_filename != null)
                World.current.loop.onWorker(save).forget();
        }
    }

    public int timeTillMidnightPST { get; set; }

    /// <summary>What such a file holds; null where it is missing or can't be read.</summary>
    public static int? read(string? fullFilename)
    {
        if (!File.Exists(fullFilename))
            return null;
        try
        {
            return JsonMapper.read<int>(File.ReadAllText(fullFilename));
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private void save()
    {
        if (_filename == null)
            return;
        try
        {
            lock (_writing)
                AtomicFile.write(_filename, JsonMapper.write(timestamp));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[TimestampHolder] {error.Message}");
        }
    }
}
