using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social.Apple;

/// <summary>Unlinks the Apple account from this player.</summary>
public sealed class AppleDisconnectionCommand(string deviceId) : BaseServerCommand(name, deviceId)
{
    public const string name = "appleDisconnection";

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public string? deviceId;
        }
    }
}
