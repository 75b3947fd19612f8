using Velmora.Game.Account.Progress;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>Links a Facebook account to this player.</summary>
public sealed class FacebookConnectionCommand(string deviceId, string fbId) : BaseServerCommand(name, deviceId)
{
    public const string name = "facebookConnection";

    public readonly string facebookId = fbId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public string? deviceId;
            public string? facebookId;

            /// <summary>The progress that this Facebook account holds already.</summary>
            public PlayerData? userData;

            public int timestamp;
        }
    }
}
