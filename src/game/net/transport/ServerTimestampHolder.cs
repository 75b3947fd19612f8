using Velmora.Game.Core.Time;

namespace Velmora.Game.Net.Transport;

/// <inheritdoc cref="IServerTimestampHolder"/>
public sealed class ServerTimestampHolder : IServerTimestampHolder
{
    private double _toldAt;

    public int timestamp
    {
        get;
        set => (field, _toldAt) = (value, World.current.clock.passedTime);
    }

    public int timeTillMidnightPST { get; set; }

    public int now =>
        timestamp == 0 ? TimeUtils.getUnixTimestamp() : unchecked(timestamp + (int)(World.current.clock.passedTime - _toldAt));
}
