/*
 * Builds the objects of the inbox from services that are already registered, and registers them in
 * an order that the first fetch depends on. The stored messages are loaded first, then the screen
 * commands are set, and the manager comes last, because InboxUpdateController waits for it before
 * it asks for a sync. One InboxMessagesStorage serves as storage, as provider and as the manager's
 * own store.
 */
using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Core.Ui;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Payments;
using Velmora.Game.Economy.Rewards;
using Velmora.Game.Inbox.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Inbox;

/// <summary>Puts the inbox together, once the player has logged in.</summary>
public sealed class InboxCompositionRoot : ICompositionRoot
{
    public void compose(IServiceLocator serviceLocator)
    {
        // The manager is the last thing registered, so its presence means that all of this has
        // been done. A second call changes nothing.
        if (serviceLocator.hasService<IInboxManager>())
            return;
        // Made before the manager, which subscribes to its onSync in the constructor. Until the
        // manager is registered, a connection starts no sync.
        var trigger = new InboxUpdateController(get<ICommandReceiver>(), get<ISocketConnectionProvider>(), serviceLocator);
        var store = new InboxMessagesStorage("inbox.enc", get<IFileEncryption>());
        if (!serviceLocator.hasService<IInboxMessagesStorage>())
        {
            serviceLocator.registerService<IInboxMessagesStorage>(store);
            // Loading comes before the manager exists, so that its first request can start from
            // the newest stored timestamp instead of from 0.
            store.load();
        }
        if (!serviceLocator.hasService<IInboxMessagesProvider>())
            serviceLocator.registerService<IInboxMessagesProvider>(store);
        var statuses = new PendingStatuses(new("inboxStatuses.json", get<IApplicationActions>(), false), get<ICommandSender>(),
            get<IDeviceIdentifierProvider>());
        var services = gather(serviceLocator);
        registerCommands(services.model, services.getPopupManager);
        serviceLocator.registerService(trigger);
        // Registering the manager lets the waiting trigger go on: if the connection is open by
        // then, the first sync starts.
        serviceLocator.registerService<IInboxManager>(new InboxManager(trigger, store, statuses, services));

        T get<T>() => serviceLocator.getService<T>();
    }

    /// <summary>
    /// Looks up every service at once, so whatever the inbox needs has to be registered before
    /// compose runs.
    /// </summary>
    private static InboxServices gather(IServiceLocator serviceLocator)
    {
        var applicator = new InventoryApplicator(get<IPlayerPersistenceManager>(), get<ICurrencyManager>(), get<ILivesManager>(),
            get<IRewardManager>());
        return new InboxServices
        {
            model = get<IModel>(),
            commandSender = get<ICommandSender>(),
            serverTime = get<IServerTimestampHolder>(),
            device = get<IDeviceIdentifierProvider>(),
            keyboard = get<IKeyboardInputListener>(),
            currencies = get<ICurrencyManager>(),
            lives = get<ILivesManager>(),
            rewards = get<IRewardManager>(),
            rewardPopup = get<IUniversalRewardPopupController>(),
            getPopupManager = get<Func<IPopupManager>>(),
            payer = get<IRewardPayer>(),
            progress = get<IPlayerPersistenceManager>(),
            itemFactory = new MessageItemContextFactory(
                get<IIndexAvatarProvider>(), get<ILocalizationManager>(), get<IRewardManager>(), get<IFacebookManager>(),
                get<IDeviceIdentifierProvider>(),
                get<IPlayerPersistenceManager>(), get<IDeveloperAvatarProvider>(), ClubNewsAvatarProvider.create()),
            applicator = applicator,
        };

        T get<T>() => serviceLocator.getService<T>();
    }

    private static void registerCommands(IModel model, Func<IPopupManager> popups)
    {
        var root = model.getRootContext();
        // The popup manager is asked for at each command, not when the commands are set.
        root.setCommand("showMessagePopup", () => popups().showPopup<MessagePopup>());
        root.setCommand("showMessagesPopup", () => show(static inbox => inbox.switchToMessagesTab?.Invoke()));
        root.setCommand("openInbox", () => show(static inbox => inbox.switchToTabWithNews()));

        void show(Action<InboxContext> chooseTab)
        {
            // The window opens first, then the tab is chosen. Before the manager has built its
            // first InboxContext there is none to switch, and the window just opens.
            popups().showPopup<MessagesPopup>();
            if (model.getContext<InboxContext>(InboxContext.NAME) is { } inbox)
                chooseTab(inbox);
        }
    }
}
