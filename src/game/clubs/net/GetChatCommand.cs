using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Asks for the club's whole chat.</summary>
public sealed class GetChatCommand(string deviceId, int groupId)
    : SerializableServerCommand<GetChatCommand.Response>(name, deviceId)
{
    public const string name = "getChat";

    public readonly int groupId = groupId;

    public sealed class ChatMessage
    {
        public int ts;
        public string? text;
        public string? deviceId;
        public string? name;
        public int avatarId;
        public string? fbId;
    }

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<ChatMessage> chat = [];
        }
    }
}
