using Velmora.Game.Net.Transport;

namespace Velmora.Game.Account.Social;

/// <summary>Asks for all players who share this one's account.</summary>
public sealed class GetLinkedUsersCommand(string deviceId) : SerializableServerCommand<GetLinkedUsersCommand.Response>(name, deviceId)
{
    public const string name = "getLinkedUsers";

    public sealed class Response : BaseResponse
    {
        public Data data = new();

        public sealed class Data
        {
            public List<int> userIds = [];
            public List<string> shortUserIds = [];
        }
    }
}
