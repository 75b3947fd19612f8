using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>Unlinks the Facebook account from this player.</summary>
public sealed class FacebookDisconnectionCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "facebookDisconnection";

    public sealed class Response : BaseResponse;
}
