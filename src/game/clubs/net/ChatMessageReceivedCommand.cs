using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>The server passes on what a member has written, to its author too.</summary>
public sealed class ChatMessageReceivedCommand : BasePushCommand
{
    public const string name = "chatMessageReceived";

    public Data? data;

    public sealed class Data
    {
        public GetChatCommand.ChatMessage? message;
    }
}
