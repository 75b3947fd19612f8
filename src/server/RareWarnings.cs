using System.Collections.Concurrent;

namespace Velmora.Server;

/// <summary>What any stranger can cause is logged once a minute for each kind, or it would fill the disk.</summary>
public sealed class RareWarnings
{
    private readonly ConcurrentDictionary<string, long> _last = [];

    /// <param name="kind">Which of the few things it is about.</param>
    /// <param name="line">What to say, if that isn't the kind itself.</param>
    public void tell(string kind, string? line = null)
    {
        var now = Environment.TickCount64;
        if (_last.TryGetValue(kind, out var last) && now - last < TimeSpan.FromMinutes(1).TotalMilliseconds)
            return;
        _last[kind] = now;
        Log.warning(line ?? kind);
    }
}
