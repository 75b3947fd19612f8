using Velmora.Game.Core.Time;
using Velmora.Game.Inbox.Initializers;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Screens;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Inbox.Messages.InboxMessageStatuses;

namespace Velmora.Game.Inbox;

/// <summary>The list that the inbox window shows.</summary>
public sealed partial class InboxManager
{
    private const int SHOW_MESSAGES_LAST_DAYS = 60;

    /// <summary>Newest first, but each answer below the message that it answers.</summary>
    public static List<InboxMessage> sortMessages(IEnumerable<InboxMessage> messages)
    {
        var ordered = messages.OrderByDescending(static message => message.timestamp).ToList();
        var replies = ordered.OfType<DevelopersMessage>().Where(static message => !string.IsNullOrEmpty(message.content.replyTo)).ToList();
        var sorted = ordered.Except(replies).ToList();
        foreach (var reply in replies.GroupBy(static reply => reply.content.replyTo).SelectMany(static group => group))
            sorted.Insert(sorted.FindIndex(message => message.id == reply.content.replyTo) + 1, reply);
        return sorted;
    }

    private InboxContext? context => _services.model.getContext<InboxContext>(InboxContext.NAME);

    private MessagesPopup? openWindow =>
        _services.getPopupManager().getPopup<MessagesPopup>(false) is { IsActiveOnScene: true } window ? window : null;

    /// <summary>Letters go after their time, by the server's clock. What pays waits for the player as long as it has to.</summary>
    private bool isOver(InboxMessage message) => message.isWaitingToPay
        ? isTakenElsewhere(message)
        : message.timestamp <= _services.serverTime.now - SHOW_MESSAGES_LAST_DAYS * TimeUtils.SECONDS_IN_A_DAY;

    /// <summary>On another device: the progress knows it, and here it would bring nothing.</summary>
    private bool isTakenElsewhere(InboxMessage message) => message.isWaitingToPay && _services.payer.isPaid(noteOf(message));

    private void deleteExpiredMessages()
    {
        // The words that came with crystals stay, as they do there.
        changeAll(message => message.type == InboxMessageTypes.RESOURCES_GIFT && isTakenElsewhere(message), READ);
        changeAll(isOver, DELETED);
        if (_store.getMessage(_currentMessageContext.messageId) is { isWaitingToPay: false })
            _currentMessageContext.attachment = false;
    }

    private void fillInboxContexts()
    {
        var before = context;
        var inbox = new InboxContext(this, _store) { clearInbox = deleteAllMessages };
        _services.model.registerContext(InboxContext.NAME, inbox);
        inbox.registerContext("currentMessage", _currentMessageContext);
        deleteExpiredMessages();
        if (openWindow != null)
            changeMessagesStatuses();
        inbox.createMessages(createItems(inbox));
        inbox.calculateMessages();
        // A life that comes in must not take the player away from the tab that they look at.
        if (openWindow != null && before != null)
            inbox.switchToTabOf(before);
    }

    private List<IDataContext> createItems(InboxContext inbox)
    {
        var list = new InboxList(inbox, this, _services, fillcurrentMessageContextForMessagePopup);
        var recent = _store.getMessages().Where(message => !isOver(message));
        foreach (var message in sortMessages(recent).Where(static message => message.status != DELETED))
            new InboxMessageInitializerFactory(list, message).create().init();
        return list.items;
    }

    private void changeMessagesStatuses()
    {
        changeAll(static message => message is DevelopersMessage { status: NEW, content.direction: DevelopersMessage.FROM_PLAYER }, READ);
        changeAll(static message => message.status == NEW && message is DevelopersMessage or GlobalInboxMessage or ClubNewsMessage, OPENED);
    }
}
