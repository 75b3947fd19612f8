/*
 * Fetches messages from the server, merges them into the store, changes their statuses and pays
 * what they carry. A sync runs from onReadyToSync through the request to onMessagesReceived, which
 * ends in fillInboxContexts or, with an open window and nothing new, only in
 * deleteExpiredMessages. Status changes go through changeMessageStatus, which notes them in
 * _pending for the server. What carries a payment goes through take, which sets the order of
 * paying and saving.
 */
using Velmora.Game.Economy;
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Inbox.Net;
using Velmora.Game.Inbox.Screens;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using static Velmora.Game.Inbox.Messages.InboxMessageStatuses;

namespace Velmora.Game.Inbox;

/// <inheritdoc/>
public sealed partial class InboxManager : IInboxManager
{
    private readonly InboxMessagesStorage _store;
    private readonly PendingStatuses _pending;
    private readonly InboxServices _services;
    private readonly MessagePopupContext _currentMessageContext = new();
    private bool _isSyncing;
    /// <summary>
    /// Set when a sync is asked for while another runs; onSyncEnded then starts one more.
    /// </summary>
    private bool _isSyncWanted;

    public InboxManager(ISyncTriggerPoint syncTriggerPoint, InboxMessagesStorage store, PendingStatuses pending, InboxServices services)
    {
        (_store, _pending, _services) = (store, pending, services);
        _currentMessageContext.onClaim = () => onMessageAttachmentClaimed(_currentMessageContext.messageId);
        syncTriggerPoint.onSync += onReadyToSync;
        // New player data can show that a message was paid elsewhere, so the list is built again,
        // through the delays rather than inside the event.
        services.progress.onSetPlayerData += _ => World.current.delays.add(0, true, fillInboxContexts);
    }

    public void markMessagesAsRead(InboxMessageTypes messageType) =>
        changeAll(message => message.type == messageType && message.status == NEW, OPENED);

    public void setMessageAsRead()
    {
        // For crystals, being read means having been taken.
        changeAll(static message => message is { status: OPENED, type: not InboxMessageTypes.RESOURCES_GIFT }, READ);
        // An open window keeps its list until it closes; otherwise the list is rebuilt at once.
        if (openWindow is { } window)
            window.waitPopupClosing(fillInboxContexts);
        else
            fillInboxContexts();
    }

    /// <summary>
    /// An unknown id or an unchanged status is passed over, so nothing is noted for the server
    /// twice in a row. The status is set on the message itself, without the provider's
    /// onMessagesChanged.
    /// </summary>
    public void changeMessageStatus(string messageId, InboxMessageStatuses status)
    {
        if (_store.getMessage(messageId) is not { } message || message.status == status)
            return;
        _pending.note(messageId, status);
        message.status = status;
    }

    public void replyDeveloperMessage(string replyTo) => _services.keyboard.open(text =>
    {
        context?.replyInputText = text;
        if (!string.IsNullOrWhiteSpace(text))
            sendReplyMessage(text, replyTo);
    });

    public bool take(InboxMessage message, InboxMessageStatuses status, Action pay)
    {
        // The purse reaches the disk first. Should the game end before the status does, the save knows that this was paid.
        var hasPaid = _services.payer.pay(noteOf(message), pay);
        // The status is set and saved even when the payer says that this was paid before, so the
        // message does not go on waiting.
        changeMessageStatus(message.id, status);
        _store.save();
        _pending.save();
        _pending.send();
        return hasPaid;
    }

    public void deleteAllMessages()
    {
        changeAll(static _ => true, DELETED);
        fillInboxContexts();
    }

    /// <summary>Shows a message in the window for a single one.</summary>
    public void fillcurrentMessageContextForMessagePopup(GlobalMessageItemContext item, bool hasGift, int amount) =>
        _currentMessageContext.show(item, hasGift, amount);

    /// <summary>
    /// The payer knows a payment by this text: id 42 gives inbox/42. isTakenElsewhere asks with the
    /// same one, so another format would make paid messages look unpaid.
    /// </summary>
    private static string noteOf(InboxMessage message) => "inbox/" + message.id;

    private string deviceId => _services.device.getDeviceId();

    /// <summary>
    /// The filter is read while statuses change, which works because only the messages change.
    /// Adding or removing one in this loop would break the enumeration.
    /// </summary>
    private void changeAll(Func<InboxMessage, bool> which, InboxMessageStatuses status)
    {
        foreach (var message in _store.getMessages().Where(which))
            changeMessageStatus(message.id, status);
    }

    // One at a time: on a bad line every connection asks for another.
    private void onReadyToSync()
    {
        // Three calls during one running sync lead to a single further sync, not three.
        _isSyncWanted = _isSyncing;
        if (_isSyncing)
            return;
        _isSyncing = true;
        _pending.send();
        sendGetUserInboxCommand(static text => Log.info(text), onSyncEnded);
    }

    private void onSyncEnded()
    {
        _isSyncing = false;
        if (_isSyncWanted)
            onReadyToSync();
    }

    private void sendGetUserInboxCommand(Action<string> log, Action? onEnded = null) => _services.commandSender.send(
        new GetUserInboxCommand(deviceId, getLastMessageTimestamp(), ApplicationVersion.text),
        reply =>
        {
            try
            {
                onMessagesReceived([.. GetUserInboxCommand.deserialize(reply).data?.messages.OfType<InboxMessage>() ?? []]);
            }
            finally
            {
                // Runs even if the reply cannot be read; otherwise _isSyncing would stay true and
                // no later sync could start. It comes after the merge, so a repeated request uses
                // the new timestamp.
                onEnded?.Invoke();
            }
        },
        error =>
        {
            log("[GetUserInboxCommand] error:" + error);
            onEnded?.Invoke();
            fillInboxContexts();
        });

    /// <summary>
    /// Counts messages that getMessages hides, too, so they are not asked for from before their own
    /// time. An empty store gives 0.
    /// </summary>
    private int getLastMessageTimestamp() => _store.allMessages.Select(static message => message.timestamp).DefaultIfEmpty().Max();

    /// <summary>
    /// A group message from an admin that is not known yet deletes the earlier ones. This happens
    /// before the new ones are added, so two new ones in a single reply both stay.
    /// </summary>
    private void onMessagesReceived(List<InboxMessage> messages)
    {
        // The server may send again what is known here.
        if (messages.Exists(message => isFromAdmin(message) && _store.getMessage(message.id) == null))
            changeAll(isFromAdmin, DELETED);
        foreach (var message in messages)
        {
            // The status known here wins: a message that is READ here and comes again as NEW stays
            // READ.
            message.status = _store.getMessage(message.id)?.status ?? message.status;
            _store.addMessage(message);
        }
        if (messages.Count == 0 && openWindow != null && context != null)
            deleteExpiredMessages();
        else
            fillInboxContexts();

        static bool isFromAdmin(InboxMessage message) => message.type == InboxMessageTypes.ADMIN_GROUP_MESSAGE;
    }

    private void sendReplyMessage(string text, string replyTo) => _services.commandSender.send(
        new SendMessageCommand(deviceId, "", text, replyTo),
        _ => sendGetUserInboxCommand(static warning => Log.warning(warning)),
        static error => Log.error("[SendMessageCommand] error:" + error));

    private void onMessageAttachmentClaimed(string messageId)
    {
        _currentMessageContext.attachment = false;
        if (_store.getMessage(messageId) is not ResourcesGiftMessage { isUnread: true } gift)
            return;
        take(gift, READ, () => _services.currencies.add(CurrencyTypes.CRYSTALS, gift.content.qty));
        fillInboxContexts();
    }
}
