using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Inbox.Messages;

/// <summary>What all messages have. Store, manager and screens share the same object.</summary>
[KeepsUnknown]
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

    /// <summary>Whether it carries something that the player has not taken yet.</summary>
    [JsonIgnore]
    public bool isWaitingToPay => type switch
    {
        InboxMessageTypes.GLOBAL_MESSAGE or InboxMessageTypes.DEVELOPERS_MESSAGE or InboxMessageTypes.CLUB_NEWS_MESSAGE => false,
        InboxMessageTypes.RESOURCES_GIFT => isUnread,
        _ => status != InboxMessageStatuses.DELETED,
    };
}
