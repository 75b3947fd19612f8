using Velmora.Game.Core.Json;
using Velmora.Game.Tracking.Upload;

namespace Velmora.Server.Analytics;

/// <summary>
/// Numbers the connections that carry analytics. The numbers follow the clock, so that none comes
/// again after a restart and nothing is stored for whoever merely knocks.
/// </summary>
public sealed class TrackingSessions
{
    private readonly Lock _lock = new();
    private int _lastId;

    /// <summary>The message that opens a session. It is not signed, since the other side has not shown yet that it is a game.</summary>
    public string begin(int now)
    {
        lock (_lock)
        {
            _lastId = Math.Max(now, _lastId + 1);
            return JsonMapper.write(new SessionStartedCommand
            {
                c = SessionStartedCommand.name,
                ts = now,
                data = new() { sessionId = _lastId },
            });
        }
    }
}
