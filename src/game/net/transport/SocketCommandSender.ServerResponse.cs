namespace Velmora.Game.Net.Transport;

public partial class SocketCommandSender
{
    /// <summary>The part of a reply that tells whose it is and how the command went.</summary>
    public sealed class ServerResponse
    {
        public string? s;

        /// <summary>In the refusal of a request that looked old: the time with which to sign it anew.</summary>
        public int t;

        public string? c;
        public string? u;
        public long ts;
        public ClientServerAPICodes.StatusCode status_code;
    }
}
