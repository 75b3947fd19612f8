namespace Velmora.Game.Net.Transport;

/// <summary>The server's clock. Its moments are compared with it alone: the device's own may be hours off.</summary>
public interface IServerTimestampHolder : ITimestampHolder
{
    /// <summary>The server's present time: what it last reported, and the seconds since then.</summary>
    int now { get; }
}
