using Newtonsoft.Json.Linq;
using Velmora.Game.Net.Transport;

namespace Velmora.Server;

/// <summary>How a command went, and what it answers.</summary>
public sealed record CommandReply(ClientServerAPICodes.StatusCode status, JToken? data = null)
{
    private Func<JToken>? _describe;
    private JToken? _data = data;

    public JToken? data { get => _data ??= _describe?.Invoke(); init => _data = value; }

    public static CommandReply success(JToken? data = null) => new(ClientServerAPICodes.StatusCode.SUCCESS, data);

    /// <summary>
    /// A success with a long answer, which is put into words when the store is free for others again. So it may ask the store for nothing
    /// more.
    /// </summary>
    public static CommandReply success(Func<JToken> describe) => new(ClientServerAPICodes.StatusCode.SUCCESS) { _describe = describe };
}
