/*
 * Picks the initializer that matches a message's type. Creating it has no effect on the list yet:
 * the row is added, or a grant paid, only when init is called on the result.
 */
using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>Chooses what becomes of a message.</summary>
public sealed class InboxMessageInitializerFactory(InboxList list, InboxMessage message)
{
    /// <summary>
    /// A type without a case throws. InboxConverter does let unknown types through as plain
    /// InboxMessage objects, so callers must keep those away or handle the exception. A new type
    /// needs a case here as well as a record in the converter.
    /// </summary>
    public BaseInboxMessageInitializer create() => message.type switch
    {
        InboxMessageTypes.GLOBAL_MESSAGE => new GlobalInboxMessageInitializer(list, message),
        InboxMessageTypes.GROUP_LIVES_REWARD => new LivesRewardInboxMessageInitializer(list, message),
        InboxMessageTypes.RESOURCES_GIFT => new ResourceGiftInboxMessageInitializer(list, message),
        InboxMessageTypes.INVENTORY => new ApplyInventoryInboxMessageInitializer(list, message),
        InboxMessageTypes.DEVELOPERS_MESSAGE => new DevelopersInboxMessageInitializer(list, message),
        InboxMessageTypes.ADMIN_GROUP_MESSAGE => new AdminGroupMessageInitializer(list, message),
        InboxMessageTypes.GROUP_TICKETS_REWARD => new GroupTicketMessageInitialzier(list, message),
        InboxMessageTypes.GROUP_ANIMATION_CREDITS_REWARD => new GroupAnimationCreditsMessageInitialzier(list, message),
        InboxMessageTypes.CLUB_NEWS_MESSAGE => new ClubNewsInboxMessageInitializer(list, message),
        _ => throw new NotImplementedException($"[{nameof(InboxMessageInitializerFactory)}] unknown message type: {message.type}"),
    };
}
