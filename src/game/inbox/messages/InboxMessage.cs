using Newtonsoft.Json;

namespace Velmora.Game.Inbox.Messages;

/// <summary>What all messages have. Store, manager and screens share the same object.</summary>
public class InboxMessage
{
    public InboxMessageTypes type;
    public string id = "";
    public InboxMessageStatuses status;

    /// <summary>Unix seconds on the server; the next fetch asks for what is later than the latest.</summary>
    public int timestamp;

    public int sourceTimestamp;

    /// <summary>Whether it counts on the badges.</summary>
    [JsonIgnore]
    public bool isUnread => status is InboxMessageStatuses.NEW or InboxMessageStatuses.OPENED;
}
