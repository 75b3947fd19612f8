using Newtonsoft.Json;

namespace Velmora.Game.Net.Transport;

public partial class CommandSender
{
    /// <summary>A signed request as it goes over HTTP. The command's name stands in the address.</summary>
    public sealed class CommandRequest(BaseServerCommand command, string s, int t, string? token)
    {
        public readonly BaseServerCommand data = command;
        public readonly string s = s;
        public readonly int t = t;
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public readonly string? token = token;
    }
}
