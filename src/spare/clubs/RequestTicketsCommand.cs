using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Clubs;

/// <summary>Asks the club for tickets. No screen sends it today.</summary>
public sealed class RequestTicketsCommand(string deviceId, int groupId) : BaseServerCommand(name, deviceId, countsOnce: true)
{
    public const string name = "requestTickets";

    public readonly int groupId = groupId;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
