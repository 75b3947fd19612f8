/*
 * Holds a gift of tickets and who sent it. It counts as waiting to pay until its status is
 * DELETED, even if it has been opened or read.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>Tickets from a member of the club.</summary>
public sealed class GroupTicketsRewardMessage : InboxMessage
{
    public Content content = new();

    public GroupTicketsRewardMessage() => type = InboxMessageTypes.GROUP_TICKETS_REWARD;

    public GroupTicketsRewardMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? from;
        public string? name;
        public int avatarId;
        public string? fbId;
        public int groupId;
        public int rewardId;
    }
}
