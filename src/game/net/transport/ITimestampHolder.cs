namespace Velmora.Game.Net.Transport;

/// <summary>A moment that the server told.</summary>
public interface ITimestampHolder
{
    int timestamp { get; set; }

    /// <summary>Seconds until the next midnight of Pacific time, as last reported.</summary>
    int timeTillMidnightPST { get; set; }
}
