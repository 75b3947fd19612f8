/*
 * Estimates the server's time from its last report and the local seconds passed since then. Until
 * a report other than zero has come, now gives the device's time instead.
 */
using Velmora.Game.Core.Time;

namespace Velmora.Game.Net.Transport;

/// <inheritdoc cref="IServerTimestampHolder"/>
public sealed class ServerTimestampHolder : IServerTimestampHolder
{
    private readonly Func<int> _getNow;
    private (int timestamp, double at) _told;

    public ServerTimestampHolder() => _getNow = () => now;

    public int timestamp
    {
        get;
        set
        {
            field = value;
            // An answer may come without the time.
            if (value == 0)
                return;
            _told = (value, World.current.clock.passedTime);
            PlayerTime.followServer(_getNow);
        }
    }

    public int timeTillMidnightPST { get; set; }

    /// <summary>
    /// Told 1000 at a passedTime of 50.0, it gives 1012 at 62.9, since the cast drops the fraction.
    /// </summary>
    public int now => _told.timestamp == 0
        ? TimeUtils.getUnixTimestamp()
        : unchecked(_told.timestamp + (int)(World.current.clock.passedTime - _told.at));
}
