using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using StatusCode = Velmora.Game.Net.Transport.ClientServerAPICodes.StatusCode;

namespace Velmora.Server.Commands.Content;

/// <summary>The base of what testers change in a configuration. Every game gets it with its next question.</summary>
public abstract class ConfigEdit : ServerCommand
{
    public override bool isForTesters => true;

    protected abstract string config { get; }

    public sealed override CommandReply execute(CommandRequest request)
    {
        var current = request.content.configs.FirstOrDefault(file => file.name == config);
        var edited = current == null
            ? new JObject { ["name"] = config, ["version"] = 0 }
            : JsonMapper.read<JObject>((string)current.json.Value!);
        if (edit(request, edited) is not { } reply)
            return new CommandReply(StatusCode.INVALID_DATA);
        edited["version"] = (int)edited["version"]! + 1;
        return request.server.publish($"Configs/{config}.json", edited) ? reply : new CommandReply(StatusCode.ACTION_IS_NOT_AVAILABLE);
    }

    /// <returns>Null for a request that makes no sense.</returns>
    protected abstract CommandReply? edit(CommandRequest request, JObject edited);

    /// <summary>A member of the configuration that holds others by their keys.</summary>
    protected static JObject mapOf(JObject edited, string member)
    {
        if (edited[member] is not JObject map)
            edited[member] = map = [];
        return map;
    }
}
