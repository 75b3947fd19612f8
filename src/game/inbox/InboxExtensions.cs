/*
 * Gives the numbers of messages by kind, counted afresh from the provider at each call. There are
 * two rules: the "new" counts take unread messages, while the others take whatever is not deleted,
 * read or not.
 */
using Velmora.Game.Inbox.Messages;
using static Velmora.Game.Inbox.Messages.InboxMessageTypes;

namespace Velmora.Game.Inbox;

/// <summary>Counts the messages of the inbox.</summary>
public static class InboxExtensions
{
    public static int getNewMessagesOfType(this IInboxMessagesProvider provider, InboxMessageTypes type) =>
        provider.getMessages().Count(message => message.isUnread && message.type == type);

    /// <summary>
    /// Grants of type INVENTORY are left out, so this can be less than the sum of
    /// getNewMessagesOfType over the types.
    /// </summary>
    public static int getNewMessagesCount(this IInboxMessagesProvider provider) =>
        provider.getMessages().Count(static message => message.isUnread && message.type != INVENTORY);

    public static int getLivesCount(this IInboxMessagesProvider provider) => count(provider, GROUP_LIVES_REWARD);

    public static int getGiftsCount(this IInboxMessagesProvider provider) => count(provider, RESOURCES_GIFT);

    public static int getGroupRewardCount(this IInboxMessagesProvider provider) =>
        count(provider, ADMIN_GROUP_MESSAGE, GROUP_TICKETS_REWARD, GROUP_ANIMATION_CREDITS_REWARD);

    public static int getGlobalMessagesCount(this IInboxMessagesProvider provider) =>
        count(provider, GLOBAL_MESSAGE, DEVELOPERS_MESSAGE, CLUB_NEWS_MESSAGE);

    /// <summary>
    /// With one NEW, one READ and one DELETED message of a wanted type, the result is 2.
    /// </summary>
    private static int count(IInboxMessagesProvider provider, params InboxMessageTypes[] types) =>
        provider.getMessages().Count(message => message.status != InboxMessageStatuses.DELETED && types.Contains(message.type));
}
