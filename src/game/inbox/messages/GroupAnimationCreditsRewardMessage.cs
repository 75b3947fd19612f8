/*
 * Holds a gift of animation credits and who sent it. The parameterless constructor sets the type,
 * and the other one chains to it, so both give a message that isWaitingToPay treats as payable.
 */
namespace Velmora.Game.Inbox.Messages;

/// <summary>Animation credits from a member of the club.</summary>
public sealed class GroupAnimationCreditsRewardMessage : InboxMessage
{
    public Content content = new();

    public GroupAnimationCreditsRewardMessage() => type = InboxMessageTypes.GROUP_ANIMATION_CREDITS_REWARD;

    public GroupAnimationCreditsRewardMessage(string id) : this() => this.id = id;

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
