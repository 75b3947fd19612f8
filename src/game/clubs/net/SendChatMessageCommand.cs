using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Writes into the club's chat.</summary>
public sealed class SendChatMessageCommand(string deviceId, int groupId, string text)
    : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "sendChatMessage";

    public readonly int groupId = groupId;
    public readonly string text = text;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            public List<GetChatCommand.ChatMessage> chat = [];
        }
    }
}
