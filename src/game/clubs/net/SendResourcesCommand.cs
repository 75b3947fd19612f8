using Velmora.Game.Net.Transport;

namespace Velmora.Game.Clubs.Net;

/// <summary>Gives crystals to a member.</summary>
public sealed class SendResourcesCommand(string from, string to, int qty, string message)
    : SerializableServerCommand<SendResourcesCommand.Response>(name, countsOnce: true)
{
    public const string name = "sendResources";

    public readonly string from = from;
    public readonly string to = to;
    public readonly string message = message;
    public readonly int qty = qty;

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            /// <summary>What was given, so that a gift that is answered only after a restart is still paid for.</summary>
            public int qty;
        }
    }
}
