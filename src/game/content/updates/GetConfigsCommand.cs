using Velmora.Game.Content.Configs;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Content.Updates;

/// <summary>Asks the server for configurations that differ from those the game holds.</summary>
public sealed class GetConfigsCommand : BaseServerCommand
{
    public const string name = "getConfigs";

    public int packVersion;

    public GetConfigsCommand(int packVersion, IEnumerable<BaseConfig> configsToCheck, string? deviceId) : base(name, deviceId)
    {
        this.packVersion = packVersion;
        addConfigVersionsToCheck(configsToCheck);
    }

    public sealed class Response : BaseResponseWithConfigs;
}
