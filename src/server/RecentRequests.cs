namespace Velmora.Server;

/// <summary>
/// Keeps a request that somebody has overheard from acting again: one that is old is known by its time, one that is recent
/// by its id. Any thread may call it.
/// </summary>
/// <param name="startedAt">What was sent before this moment is not remembered, and so counts as old.</param>
internal sealed class RecentRequests(int startedAt)
{
    /// <summary>Earlier once a clock that was ahead at the start has been set right.</summary>
    private int _startedAt = startedAt;

    private const int SECONDS_FRESH = 120;

    private readonly Lock _lock = new();
    private readonly HashSet<string> _ids = [];
    private readonly PriorityQueue<string, int> _byAge = new();

    public bool isFresh(int signedAt, int now)
    {
        lock (_lock)
            _startedAt = Math.Min(_startedAt, now);
        return Math.Abs((long)now - signedAt) <= SECONDS_FRESH && signedAt >= _startedAt;
    }

    /// <summary>False when a request with that id has come before.</summary>
    public bool add(string id, int now)
    {
        lock (_lock)
        {
            // One that was signed ahead of the clock stays fresh twice as long.
            while (_byAge.TryPeek(out var oldest, out var at) && now - at > 2 * SECONDS_FRESH)
            {
                _ids.Remove(oldest);
                _byAge.Dequeue();
            }
            if (!_ids.Add(id))
                return false;
            _byAge.Enqueue(id, now);
            return true;
        }
    }
}
