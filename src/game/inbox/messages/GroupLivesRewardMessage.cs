/*
 * Holds who sent a life and from which group. There is no quantity or reward id, because a claim
 * adds exactly one life.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>One life from a member of the club.</summary>
public sealed class GroupLivesRewardMessage : InboxMessage
{
    public Content content = new();

    public GroupLivesRewardMessage() => type = InboxMessageTypes.GROUP_LIVES_REWARD;

    public GroupLivesRewardMessage(string id) : this() => this.id = id;

    public sealed class Content
    {
        public string? from;
        public string? name;
        public int groupId;
        public int avatarId;
        public string? fbId;
    }
}
