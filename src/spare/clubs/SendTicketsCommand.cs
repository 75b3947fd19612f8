using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Clubs;

/// <summary>Answers a member's request for tickets. No screen sends it today.</summary>
public sealed class SendTicketsCommand(string from, string to, int groupId) : BaseServerCommand(name, countsOnce: true)
{
    public const string name = "sendTickets";

    public readonly string from = from;
    public readonly string to = to;
    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
