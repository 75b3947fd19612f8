using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Server;

/// <summary>How a command went, and what it answers.</summary>
public sealed record CommandReply(ClientServerAPICodes.StatusCode status, JToken? data = null)
{
    public static CommandReply success(JToken? data = null) => new(ClientServerAPICodes.StatusCode.SUCCESS, data);
}
