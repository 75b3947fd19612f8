/*
 * Sets up the loading of the configurations and, when they are first announced, runs the steps
 * that depend on them. The infrastructure phase calls registerConfigManager, which ties the
 * socket, loader, cache, updater and monitor together; the monitor then leads to
 * onConfigUpdatedOnce, which runs the table and unhooks itself. The registry is the shared state:
 * once step 9 has put IClientServerAPI there, the patience timer stays quiet and onConnectionSync
 * may log in again. Step 22 hands over the callback that starts the first login, and with it the
 * third phase.
 */
using Velmora.Game.Account;
using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Cohorts;
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Levels.Downloads;
using Velmora.Game.Account.Login;
using Velmora.Game.Account.Progress;
using Velmora.Game.Account.Social;
using Velmora.Game.Account.Social.Facebook;
using Velmora.Game.Account.Social.Practice;
using Velmora.Game.App.Contexts;
using Velmora.Game.App.Scenes;
using Velmora.Game.App.Session;
using Velmora.Game.Clubs;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Packages;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Events;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Economy;
using Velmora.Game.Economy.Purchases;
using Velmora.Game.Economy.Shop;
using Velmora.Game.Economy.Store;
using Velmora.Game.Events.Luck;
using Velmora.Game.Level.Background;
using Velmora.Game.Match3.View.Background;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Rooms.Scene;
using Velmora.Game.Rooms.Scene.Data;
using Velmora.Game.Rooms.Screens.Special;
using Velmora.Game.Tracking;
using Velmora.Game.Ui.Binding;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Startup;

/// <summary>The configurations, and the second phase: what can't do without them.</summary>
public sealed partial class ServicesInitializer
{
    /// <summary>Seconds that the game waits for a server before it goes on without.</summary>
    private const float PATIENCE = 6;

    /// <summary>
    /// Reading the property only builds the steps. The get calls sit inside lambdas and are
    /// resolved when their step runs, so a step can use what an earlier one has registered: step 28
    /// gets the IImageDownloader of step 26, and step 6 the IAssetBundleProvider of step 5. A new
    /// step needs a number after those of the services it gets.
    /// </summary>
    private StartupPhase afterConfigurations => new("configurations")
    {
        { 1, registerProgress },
        { 2, register<IFeatureStatusProvider>(() => new FeatureStatusProvider(_services)) },
        { 3, () => EconomyServices.registerCurrencies(_services, session) },
        { 4, register<IPurchaseFlowManager>(
            () => new PurchaseFlowManager(get<ICurrencyManager>(), _ => false, _ => CurrencyTypes.TICKETS)) },
        { 5, register<IAssetBundleProvider>(createAssetBundles) },
        { 6, registerRooms },
        { 7, () => EconomyServices.registerLives(_services, session) },
        { 8, register<IFacebookManager>(() => new FacebookManager(new PracticeFacebookSdk())) },
        { 9, registerClientServerAPI },
        { 10, register<IFCDMonitor>(() =>
            new FCDMonitor(get<ICommandReceiver>(), get<ICommandSender>(), get<IClientServerAPI>(), get<IDeviceIdentifierProvider>())) },
        { 11, () => SignInServices.register(_services) },
        { 14, register<ILivesShopManager>(() => new LivesShopManager(get<ILivesManager>(), get<IConfigProvider>())) },
        { 15, register<ILocalizationManager>(() => new LocalizationManager(get<IConfigProvider>(), get<ILanguageSettings>())) },
        { 16, () => StoreServices.registerShopManagerAndOffers(_services, session) },
        { 17, () => ClubServices.register(_services) },
        { 19, registerAvatarSettings },
        { 22, () => get<IFacebookManager>().init(startPlayerDataSyncAtStart) },
        { 23, () => DailyLuckServices.register(_services) },
        { 24, register<IWeeklyLevelCounter>(() => new WeeklyLevelCounter(get<IPlayerPersistenceManager>())) },
        { 25, register<IPurchasePointMonitor>(() => new PurchasePointMonitor()) },
        { 26, register<IImageDownloader>(() => new ImageDownloader()) },
        { 27, register<IRoomBackgroundImageDownloader>(() => new RoomBackgroundImageDownloader(_services)) },
        { 28, register<IGameSceneBackgroundImageDownloader>(
            () => new GameSceneBackgroundImageDownloader(get<IConfigProvider>(), get<IImageDownloader>())) },
        { 29, register<ILobbyImageProvider>(() =>
            new LobbyImageProvider(get<IRoomManager>(), get<IConfigProvider>(), () => get<IRoomsMetadataProvider>().roomsProgression)) },
    };

    /// <summary>Loads the configurations at every connection, and runs the second phase after the first load, also a failed one.</summary>
    private void registerConfigManager()
    {
        // A provider that is already registered ends the method here, before any subscription or
        // timer is set up, so the wiring below happens at most once.
        if (_services.hasService<IConfigProvider>())
            return;
        var socket = get<ISocketConnectionProvider>();
        var loader = new ConfigLoader(new SocketCommandSender(socket, get<IServerTimestampHolder>()), new DeviceIdentifierProvider());
        loader.parsingError += error => report(LoadingSteps.ConfigsParseError, error, StartNotices.unreadableAnswer);
        loader.refused += static () => StartNotices.add(StartNotices.wrongSalt);
        var cache = new ConfigCache("");
        cache.onError += error => getPopupManager().showPopup<ErrorPopup>()?.setText(error.toHumanReadableText());

        // Subscribed before the configurations, so that at each connection the login goes first.
        new SocketConnectionTriggerPoint(socket).onSync += onConnectionSync;
        // ILevelsDownloader is registered in the login phase, so at this point the call usually
        // just leaves a wait, and the first download starts once that phase has come to it.
        downloadLevels();

        var monitor = new ConfigMonitor();
        // The updater receives monitor.configsUpdated, the same method that the patience timer
        // calls below, so a loaded set and a silent server both lead to onConfigUpdatedOnce.
        var updater = new ConfigUpdater(loader, cache, loadBuiltInConfigs(), get<ICommandReceiver>(), socket, monitor.configsUpdated);
        _services.registerService<IConfigProvider>(updater);
        // The same object stands under both keys: what is loaded through IConfigUpdater is what
        // readers of IConfigProvider see.
        _services.registerService<IConfigUpdater>(updater);
        _services.registerService<IConfigMonitor>(monitor);
        // The handler fetches IConfigProvider and IConfigMonitor from the registry, so it is
        // subscribed only after both are registered.
        monitor.onConfigsUpdated += onConfigUpdatedOnce;
        World.current.delays.add(PATIENCE, true, () =>
        {
            // The second phase registers IClientServerAPI, so its presence shows that the phase
            // has been run. With configurations after 2 seconds, the timer finds the service at 6
            // and does nothing. Without them it starts the phase itself, and an answer at second 9
            // doesn't run it again, because the handler is unhooked by then.
            if (_services.hasService<IClientServerAPI>())
                return;
            Log.warning("[Start] The server gives no configurations. The game starts with those it has.");
            monitor.configsUpdated();
        });
    }

    /// <summary>The game can do without its texts, and a server may still bring them.</summary>
    private static EmbeddedConfigProvider loadBuiltInConfigs()
    {
        var configs = EmbeddedConfigProvider.take();
        var texts = ConfigNames.getConfigNameByClass<LocalizationConfig>();
        // A LocalizationConfig that carries only its name fills the gap, so that
        // onConfigUpdatedOnce has an object whose strings it can count.
        if (!configs.hasConfig(texts))
            configs.setConfig(new LocalizationConfig { name = texts });
        return configs;
    }

    private void report(LoadingSteps step, string details, StartText notice)
    {
        // The details go to the tracking only, while the notice is a fixed text. An error that
        // comes before ILoadingStepsTracker exists isn't lost, since track waits for that service.
        track(step, details);
        StartNotices.add(notice);
    }

    private void onConfigUpdatedOnce()
    {
        // Missing texts add a notice but don't stop the start: the phase runs in either case.
        if (get<IConfigProvider>().getConfig<LocalizationConfig>().strings.Count == 0)
            StartNotices.add(StartNotices.noTexts);
        afterConfigurations.run();
        // Configurations are checked again at each connection. Unhooking here keeps a later update
        // from running the whole phase a second time.
        get<IConfigMonitor>().onConfigsUpdated -= onConfigUpdatedOnce;
    }

    private void onConnectionSync()
    {
        get<IEventManager>().invoke(GameGlobalEvents.NewSessionStarted);
        // At the first connection IClientServerAPI is normally still missing, and step 22 sees to
        // the login. After a reconnection the login is repeated only if the earlier one was
        // completed, so one that is still under way isn't started twice.
        if (_services.hasService<IClientServerAPI>() && get<IClientServerAPI>().isAuthProcessComplete)
            startPlayerDataSync();
        get<IConfigMonitor>().ensureConfigsUpdated(() =>
        {
            // Both calls wait for the configurations, as the levels and the interface strings may
            // have changed with them.
            downloadLevels();
            get<IModel>().getContext<StringsContext>(StringsContext.NAME)?.fill();
        });
    }

    /// <summary>Fetches the current level, as soon as there is something to fetch it with.</summary>
    private void downloadLevels() => _services.waitService<ILevelsDownloader>(downloader =>
    {
        // Several waits can be pending before the login, one from registerConfigManager and others
        // from connections. When they come due together, this check keeps a later one from
        // starting a second download while the first is running.
        if (!downloader.isLoading)
            downloader.startDownload();
    });

    private void registerProgress()
    {
        World.current.settings.save();
        AccountServices.registerProgress(_services,
            error => report(LoadingSteps.PlayerDataParseError, error.Message, StartNotices.unreadableSave),
            static () => getPopupManager().showPopup<ErrorPopup>()?.setText(StartNotices.unwritableSave.read()));
    }

    private IAssetBundleProvider createAssetBundles() =>
        new AssetBundleProvider(new AssetBundleLoader(new AssetUrlProvider(get<IConfigProvider>()), get<IApplicationActions>()));

    private void registerRooms()
    {
        // The register and add helpers only return an action, and the trailing () runs it. Without
        // that pair the line would still compile but register nothing.
        add<ISpecialItemDataProvider, SpecialItemDataProvider>()();
        register<IRoomManager>(() => new RoomManager(get<IConfigProvider>(), get<IPlayerPersistenceManager>()))();
        // Created outside register because the metadata provider below needs this very object as
        // its concrete class, not only through the registry.
        var progression = new RoomsProgression(get<IPlayerPersistenceManager>(), get<IConfigProvider>());
        register<IRoomsProgression>(() => progression)();
        register(() =>
        {
            // The declared interface type matters: the service key is inferred from what the
            // lambda returns, so both the plain provider and the debug one that wraps it are
            // registered as IRoomsMetadataProvider.
            IRoomsMetadataProvider metadata = new RoomsMetadataProvider(get<IConfigProvider>(), progression, get<IAssetBundleProvider>());
            return RoomDebugChecker.isMetaRoomChecking() ? new RoomsDebugMetadataProvider(metadata) : metadata;
        })();
        register<ICoinUses>(() => new CoinUses(get<IRoomsMetadataProvider>()))();
    }

    private void registerAvatarSettings()
    {
        register<IIndexAvatarProvider>(() => new IndexAvatarProvider())();
        register<IDeveloperAvatarProvider>(() => new DeveloperAvatarProvider())();
    }

    private void registerClientServerAPI()
    {
        // Also keeps the handlers below from being attached a second time to the same service.
        if (_services.hasService<IClientServerAPI>())
            return;
        AccountServices.registerClientServerAPI(_services, session, () => new ProgressSelector(getPopupManager));
        var api = get<IClientServerAPI>();
        api.onUserCreated += makeSnapshotOfLevelsConfig;
        api.onUserReset += () => get<ITrackingSystem>().resetData();
        api.onPlayerDataParsingError += error => report(LoadingSteps.PlayerDataParseError, error, StartNotices.unreadableAnswer);
    }

    /// <summary>A new player keeps the level numbers that were in force at their start.</summary>
    private void makeSnapshotOfLevelsConfig()
    {
        var levels = get<IConfigProvider>().getConfig<LevelsConfig>();
        var player = get<IPlayerPersistenceManager>().player;
        player.levelToStartIncrease = levels.levelToStartIncrease;
        player.levelsIncreaseVal = levels.levelsIncreaseVal;
        // Only a player standing exactly on the starting number is moved. With
        // levelToStartIncrease 1 and levelsIncreaseVal 100, level 1 becomes 101; with
        // levelToStartIncrease 50, level 1 stays 1.
        if (player.currentLevel == player.levelToStartIncrease)
            player.currentLevel += player.levelsIncreaseVal;
    }
}
