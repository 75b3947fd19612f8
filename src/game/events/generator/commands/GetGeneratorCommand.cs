/*
 * Carries only its name and the device id; the nested Response also answers the claim and create
 * commands, so a change to it reaches all three.
 */
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Events.Generator.Commands;

/// <summary>Asks for the player's generator.</summary>
public sealed class GetGeneratorCommand(string deviceId) : SerializableServerCommand<GetGeneratorCommand.Response>(name, deviceId)
{
    public const string name = "getGenerator";

    public sealed class Response : BaseResponse
    {
        public GeneratorDataResponse? data;
    }
}
