using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>Unlinks the Facebook account from this player. Sent again for a late answer, it must not undo a sign-in that came after it.</summary>
public sealed class FacebookDisconnectionCommand(string deviceId) : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "facebookDisconnection";

    public sealed class Response : BaseResponse;
}
