using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Answers a member's request for lives.</summary>
public sealed class SendLivesCommand(string from, string to, int groupId)
    : SerializableServerCommand<SendLivesCommand.Response>(name, countsOnce: true)
{
    public const string name = "sendLives";

    public readonly string from = from;
    public readonly string to = to;
    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
