using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>A command that knows the record of its reply.</summary>
public abstract class SerializableServerCommand<ResponseType>(string commandName, string? deviceId = null, bool countsOnce = false)
    : BaseServerCommand(commandName, deviceId, countsOnce) where ResponseType : BaseResponse
{
    /// <summary>Reads a reply at once.</summary>
    public static ResponseType deserialize(string responseToParse) =>
        JsonMapper.read<ResponseType>(responseToParse, new ConfigConverter());

    /// <summary>Reads a reply on a worker thread.</summary>
    public static Task<ResponseType> deserializeAsync(string responseToParse) =>
        JsonConvertAsync.DeserializeObject<ResponseType>(responseToParse);
}
