using Newtonsoft.Json;
using Velmora.Engine;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Progress;

/// <summary>A moment that outlives the game: kept in a file, which is written when the game pauses.</summary>
public sealed class TimestampHolder : ITimestampHolder
{
    private readonly string? _filename;

    /// <param name="applicationActions">Tells when the game pauses.</param>
    /// <param name="fullFilename">The whole path; null keeps nothing.</param>
    /// <param name="getInitialTimestamp">The value where the file is missing or can't be read.</param>
    public TimestampHolder(IApplicationActions applicationActions, string? fullFilename, Func<int> getInitialTimestamp)
    {
        _filename = fullFilename;
        timestamp = load() ?? getInitialTimestamp();
        applicationActions.onPause += save;
    }

    public int timestamp { get; set; }

    public int timeTillMidnightPST { get; set; }

    private int? load()
    {
        if (!File.Exists(_filename))
            return null;
        try
        {
            return JsonMapper.read<int>(File.ReadAllText(_filename));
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
            AtomicFile.write(_filename, JsonMapper.write(timestamp));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.error($"[TimestampHolder] {error.Message}");
        }
    }
}
