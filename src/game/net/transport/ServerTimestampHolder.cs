namespace Velmora.Game.Net.Transport;

/// <inheritdoc cref="IServerTimestampHolder"/>
public sealed class ServerTimestampHolder : IServerTimestampHolder
{
    public int timestamp { get; set; }

    public int timeTillMidnightPST { get; set; }
}
