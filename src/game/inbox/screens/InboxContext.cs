/*
 * Holds the state that the inbox window binds to: the open tab, the rows and the counts. A tab
 * command shows its tab, has the manager mark some types as read and recounts; initializers append
 * their own handlers to these commands. Counts come from the provider and are not updated by
 * themselves, so calculateMessages must follow each change of status. Rows exist only after
 * createMessages.
 */
using Velmora.Game.Inbox.Messages;
using Velmora.Game.Ui.Binding;
using static Velmora.Game.Inbox.Messages.InboxMessageTypes;

namespace Velmora.Game.Inbox.Screens;

/// <summary>The tabs, counts and rows of the inbox window. The manager makes a new one whenever the list changes.</summary>
[Offers(
    "activateLivesTab", "activateGiftsTab", "activateMessagesTab", "activateLivesList", "activateGiftsList", "activateMessagesList",
    "newMessagesCount", "newLivesCount", "newGiftsOfAllKindsCount", "newGlobalMessagesCount", "noNewLives", "noNewGiftsOfAllKinds",
    "noNewGlobalMessages")]
public sealed class InboxContext : DataContext
{
    public const string NAME = "inbox";

    /// <summary>
    /// The types that share the messages tab; they are marked and counted together.
    /// </summary>
    private static readonly IReadOnlyList<InboxMessageTypes> _letters = [GLOBAL_MESSAGE, DEVELOPERS_MESSAGE, CLUB_NEWS_MESSAGE];
    private static readonly IReadOnlyList<InboxMessageTypes> _clubGifts = [ADMIN_GROUP_MESSAGE, GROUP_TICKETS_REWARD,
        GROUP_ANIMATION_CREDITS_REWARD];

    private readonly IInboxManager _manager;
    private readonly IInboxMessagesProvider _provider;
    private Tab _tab;

    public InboxContext(IInboxManager manager, IInboxMessagesProvider provider)
    {
        (_manager, _provider) = (manager, provider);
        switchToLivesTab = () => open(Tab.Lives, [GROUP_LIVES_REWARD]);
        // Marks only administrators' rewards by type. Other gifts are marked by the handlers that
        // their initializers append to this command.
        switchToGiftsTab = () => open(Tab.Gifts, [ADMIN_GROUP_MESSAGE]);
        switchToMessagesTab = () => open(Tab.Messages, _letters);
        setMessageAsRead = () =>
        {
            // Must come before the recount, or the badges would still include the message.
            manager.setMessageAsRead();
            calculateMessages();
        };
        // Shows the tab without its command, so that building the context marks nothing as read.
        show(Tab.Messages);
        replyTextVisible = false;
        replyInputText = "";
        this.setCommand("askToClear", () => isAskingToClear = true);
        this.setCommand("keepInbox", () => isAskingToClear = false);
        // Ignores its argument and hides the reply text whatever is passed.
        this["setReplyVisibleState"] = (Action<object?>)(_ => replyTextVisible = false);
        // A starting value, until the first calculateMessages sets it from the count.
        this["noNewMessages"] = true;
    }

    private enum Tab
    {
        Lives,
        Gifts,
        Messages,
    }

    public Action? switchToLivesTab { get => getValue<Action>(); set => setValue(value); }

    public Action? switchToGiftsTab { get => getValue<Action>(); set => setValue(value); }

    public Action? switchToMessagesTab { get => getValue<Action>(); set => setValue(value); }

    public Action? setMessageAsRead { get => getValue<Action>(); set => setValue(value); }

    /// <summary>
    /// Not set here; it has to be assigned from outside.
    /// </summary>
    public Action? clearInbox { get => getValue<Action>(); set => setValue(value); }

    /// <summary>Whether the window asks if everything is really to be deleted.</summary>
    public bool isAskingToClear { get => getValue<bool>(); set => setValue(value); }

    public bool replyTextVisible { get => getValue<bool>(); set => setValue(value); }

    public string? replyInputText { get => getValue<string>(); set => setValue(value); }

    /// <summary>The rows of all three tabs.</summary>
    public DataListContext? messages => getContext<DataListContext>();

    public void createMessages(List<IDataContext> items) => registerContext(nameof(messages), new DataListContext(items));

    /// <summary>
    /// Does nothing if the rows have not been created or the row is already gone.
    /// </summary>
    public void removeMessage(MessageItemContext item)
    {
        if (messages?.List.Contains(item) == true)
            messages.Remove(item);
    }

    /// <summary>
    /// Writes every count and empty flag anew. The "noNew" flags are about unread messages, while
    /// noLives, noGifts and noGlobalMessages are about whether there are any to list.
    /// </summary>
    public void calculateMessages()
    {
        setCount("Messages", getNewMessagesCount());
        setCount("Lives", getNewLivesCount());
        setCount("Gifts", getNewGiftsCount());
        setCount("GlobalMessages", getNewGlobalMessagesCount());
        setCount("GiftGroupMessages", getNewGiftGroupMessagesCount());
        // Adds crystals and club gifts, as they share a tab: 2 new crystal gifts and 1 of tickets
        // give 3.
        setCount("GiftsOfAllKinds", getNewGiftsCount() + getNewGiftGroupMessagesCount());
        this["noLives"] = getLivesCount() == 0;
        this["noGifts"] = getGiftsCount() + getGroupRewardCount() == 0;
        this["noGlobalMessages"] = getGlobalMessagesCount() == 0;
    }

    /// <summary>
    /// Carries the open tab over from another context. It runs the full command, so messages are
    /// marked too, and handlers appended later miss this call.
    /// </summary>
    public void switchToTabOf(InboxContext other) => switchTo(other._tab);

    /// <summary>Opens the tab with something new or, failing that, with something to take.</summary>
    public void switchToTabWithNews() => switchTo(
        getNewGlobalMessagesCount() > 0 ? Tab.Messages
        : getNewLivesCount() > 0 ? Tab.Lives
        : getNewGiftsCount() + getGroupRewardCount() > 0 ? Tab.Gifts
        : Tab.Lives);

    public int getNewMessagesCount() => _provider.getNewMessagesCount();

    public int getNewLivesCount() => getNewMessagesOfType(GROUP_LIVES_REWARD);

    public int getNewGiftsCount() => getNewMessagesOfType(RESOURCES_GIFT);

    /// <summary>
    /// Sums over announcements, team messages and club news, whereas getNewMessagesCount asks the
    /// provider for its own total.
    /// </summary>
    public int getNewGlobalMessagesCount() => _letters.Sum(getNewMessagesOfType);

    public int getNewGiftGroupMessagesCount() => _clubGifts.Sum(getNewMessagesOfType);

    public int getLivesCount() => _provider.getLivesCount();

    public int getGiftsCount() => _provider.getGiftsCount();

    public int getGroupRewardCount() => _provider.getGroupRewardCount();

    public int getGlobalMessagesCount() => _provider.getGlobalMessagesCount();

    public int getNewMessagesOfType(InboxMessageTypes type) => _provider.getNewMessagesOfType(type);

    /// <summary>
    /// Goes through the property, not open, so that appended handlers run as well.
    /// </summary>
    private void switchTo(Tab tab) =>
        (tab switch { Tab.Lives => switchToLivesTab, Tab.Gifts => switchToGiftsTab, _ => switchToMessagesTab })?.Invoke();

    /// <summary>
    /// Marks before it counts, so the badges already reflect the visit. Appended handlers run after
    /// this and recount for themselves if they change a status.
    /// </summary>
    private void open(Tab tab, IEnumerable<InboxMessageTypes> seen)
    {
        show(tab);
        foreach (var type in seen)
            _manager.markMessagesAsRead(type);
        calculateMessages();
    }

    /// <summary>Sets "activateLivesTab", "activateLivesList" and "livesScrollPosition", and the same of the other tabs.</summary>
    private void show(Tab shown)
    {
        // Remembered for switchToTabOf.
        _tab = shown;
        // Changing tabs withdraws an open question about clearing the inbox.
        isAskingToClear = false;
        // The keys come from the enum's names, so renaming a member changes what the window binds
        // to. For Gifts, activateGiftsTab and activateGiftsList become true and the other four
        // false.
        foreach (var tab in Enum.GetValues<Tab>())
            this[$"activate{tab}Tab"] = this[$"activate{tab}List"] = tab == shown;
        this[shown.ToString().ToLowerInvariant() + "ScrollPosition"] = 1f;
    }

    /// <summary>Sets a pair such as "newLivesCount" and "noNewLives".</summary>
    private void setCount(string what, int count)
    {
        // A count of 3 for "Lives" sets newLivesCount to 3 and noNewLives to false.
        this[$"new{what}Count"] = count;
        this[$"noNew{what}"] = count == 0;
    }
}
