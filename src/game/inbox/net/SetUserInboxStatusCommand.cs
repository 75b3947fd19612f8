/*
 * Carries a batch of status changes as a list of id and status pairs, and reads the reply.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Inbox.Net;

/// <summary>Tells the server which messages were seen, read or deleted.</summary>
public sealed class SetUserInboxStatusCommand(string deviceId, IReadOnlyDictionary<string, InboxMessageStatuses> statuses)
    : BaseServerCommand(name, deviceId)
{
    public const string name = "setUserInboxStatus";

    /// <summary>
    /// Copied at construction, so changes noted while the request is under way do not alter it;
    /// PendingStatuses compares these items with its current entries when the reply comes.
    /// </summary>
    public readonly List<Item> items = [.. statuses.Select(static entry => new Item { id = entry.Key, status = entry.Value })];

    public static Response deserialize(string text) => JsonMapper.read<Response>(text, new InboxConverter());

    public sealed class Item
    {
        public string id = "";
        public InboxMessageStatuses status;
    }

    public sealed class Response : BaseResponse
    {
        public Data? data;

        public sealed class Data;
    }
}
