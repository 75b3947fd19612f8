using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Api;

/// <summary>Tells the server where to send notifications for this device.</summary>
public sealed class UpdateFirebaseTokenCommand(string deviceId, string? token) : BaseServerCommand(name, deviceId)
{
    public const string name = "updateFirebaseToken";

    public readonly string? token = token;

    public sealed class Response : BaseResponse;
}
