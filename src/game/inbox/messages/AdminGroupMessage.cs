/*
 * Holds an administrator's reward as the server describes it; AdminGroupMessageItemContext takes
 * the name, text and reward id from its content.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>An administrator's reward for the player's club.</summary>
public sealed class AdminGroupMessage : InboxMessage
{
    /// <summary>
    /// Starts as an empty object, so readers meet default fields when nothing has filled it.
    /// </summary>
    public Content content = new();

    public AdminGroupMessage() => type = InboxMessageTypes.ADMIN_GROUP_MESSAGE;

    public AdminGroupMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? from;
        public string? name;
        public string? message;
        public int qty;
        public int rewardId;
        public int avatarId;
        public string? fbId;
    }
}
