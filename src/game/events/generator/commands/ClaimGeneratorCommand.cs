using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Generator.Commands;

/// <summary>Claims the reward that the generator has ready.</summary>
public sealed class ClaimGeneratorCommand(string deviceId)
    : SerializableServerCommand<GetGeneratorCommand.Response>(name, deviceId, countsOnce: true)
{
    public const string name = "claimGenerator";
}
