using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Asks whether the token for HTTP is still valid. The game never sends it.</summary>
public sealed class CheckTokenValidityCommand(string deviceId)
    : SerializableServerCommand<CheckTokenValidityCommand.Response>(name, deviceId)
{
    public const string name = "checkTokenValidity";

    public sealed class Response : BaseResponse;
}
