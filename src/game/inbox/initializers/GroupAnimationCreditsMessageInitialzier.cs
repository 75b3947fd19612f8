using Velmora.Game.Inbox.Messages;

namespace Velmora.Game.Inbox.Initializers;

/// <summary>Animation credits from the club are taken right in the list.</summary>
public sealed class GroupAnimationCreditsMessageInitialzier(InboxList list, InboxMessage message)
    : BaseInboxMessageInitializer(list, message)
{
    public override void init() => offerHelp(append(services.itemFactory.createAnimationCreditsMessageItem));
}
