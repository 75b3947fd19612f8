/*
 * Carries the request for newer messages and reads its reply.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Inbox.Net;

/// <summary>Asks for the messages that are newer than a moment.</summary>
public sealed class GetUserInboxCommand(string deviceId, int timestamp, string appVersion) : BaseServerCommand(name, deviceId)
{
    public const string name = "getUserInbox";

    public readonly int timestamp = timestamp;
    public readonly string appVersion = appVersion;

    /// <summary>
    /// The converter turns each entry into the record for its type; without it they would all be
    /// plain InboxMessage objects.
    /// </summary>
    public static Response deserialize(string text) => JsonMapper.read<Response>(text, new InboxConverter());

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data
        {
            /// <summary>
            /// Entries that could not be read are null, so callers must skip them.
            /// </summary>
            public List<InboxMessage?> messages = [];
            public int timestamp;
        }
    }
}
