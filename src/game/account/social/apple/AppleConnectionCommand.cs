using Velmora.Game.Account.Progress;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social.Apple;

/// <summary>Links an Apple account to this player.</summary>
public sealed class AppleConnectionCommand(string deviceId, string appleId) : BaseServerCommand(name, deviceId)
{
    public const string name = "appleConnection";

    public readonly string appleId = appleId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public string? deviceId;
            public string? appleId;

            /// <summary>The progress that this Apple account holds already.</summary>
            public PlayerData? userData;

            public int timestamp;
        }
    }
}
