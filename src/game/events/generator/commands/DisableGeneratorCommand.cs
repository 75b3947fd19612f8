/*
 * Sends just its name and the device id, and expects a bare BaseResponse without generator data.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Generator.Commands;

/// <summary>Takes a tester's generator away.</summary>
public sealed class DisableGeneratorCommand(string deviceId) : SerializableServerCommand<BaseResponse>(name, deviceId)
{
    public const string name = "disableGenerator";
}
