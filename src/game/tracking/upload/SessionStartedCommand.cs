using Velmora.Game.Net.Transport;

namespace Velmora.Game.Tracking.Upload;

/// <summary>The tracking server's greeting, with the number under which it keeps this connection's events.</summary>
public sealed class SessionStartedCommand : BasePushCommand
{
    public const string name = "sessionStarted";

    public Data? data;

    public sealed class Data
    {
        public int sessionId;
    }
}
