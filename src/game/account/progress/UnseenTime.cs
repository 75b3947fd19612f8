using Velmora.Game.Core.Json;

namespace Velmora.Game.Account.Progress;

/// <summary>Time that has passed by a clock alone, while the game was closed, and what the player then had for a time.</summary>
[KeepsUnknown]
public sealed class UnseenTime
{
    public int seconds;

    /// <summary>The seconds that each thing still had, by its name.</summary>
    public Dictionary<string, int> left = [];

    /// <summary>How much of it was taken by the last of these seconds, which a wrong clock has made up.</summary>
    public int takenBy(int wrongSeconds, string thing)
    {
        var had = left.GetValueOrDefault(thing);
        return Math.Min(had, seconds) - Math.Min(had, seconds - wrongSeconds);
    }
}
