/*
 * Builds the row from the gift's content; AdminGroupMessageInitializer then assigns the claim
 * command and pays by the reward id.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The row of an administrator's reward.</summary>
public sealed class AdminGroupMessageItemContext(AdminGroupMessage gift)
    : GlobalMessageItemContext(MessageItemContextFactory.FILTER_PREFIX_FOR_GROUP_GIFTS, gift, gift.content.name, gift.content.message)
{
    /// <summary>
    /// Fixed at construction, unlike the bound values below.
    /// </summary>
    public int rewardId { get; } = gift.content.rewardId;

    public int amount { get => getValue<int>(); set => setValue(value); }

    public Action? onClaimed { get => getValue<Action>(); set => setValue(value); }
}
