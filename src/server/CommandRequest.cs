using Newtonsoft.Json.Linq;
using Velmora.Server.Accounts;
using Velmora.Server.Content;
using Velmora.Server.Store;

namespace Velmora.Server;

/// <summary>One command of a player, and what it may use.</summary>
public sealed record CommandRequest(GameServer server, string deviceId, JObject data, string? token)
{
    public Database database => server.database;

    public AccountStore accounts => server.accounts;

    public ServerContent content => server.content;

    /// <summary>The present moment in Unix seconds.</summary>
    public int now => server.now;

    /// <summary>What all attempts of a command that counts once have in common; empty for other commands.</summary>
    public string commandKey => text("commandKey");

    /// <summary>Everybody is on the server inside their own game; on a host only those named in its settings are.</summary>
    public bool isTester => server.options.isInsideGame || server.options.testerDevices.Contains(deviceId);

    /// <summary>A text of the request; empty when it is missing.</summary>
    public string text(string key) => data[key] is JValue { Type: JTokenType.String } value ? (string)value! : "";

    /// <summary>A whole number of the request; 0 when it is missing.</summary>
    public int number(string key) =>
        data[key] is JValue { Type: JTokenType.Integer, Value: long and >= int.MinValue and <= int.MaxValue } value ? (int)value : 0;

    public bool flag(string key) => data[key] is JValue { Type: JTokenType.Boolean } value && (bool)value;
}
