/*
 * Builds the content services and puts them into a service locator, one method for each group,
 * leaving alone what is there already. Nearly all of the methods take what they need from the same
 * locator, so the order of calls matters. Unless an IConfigProvider comes from elsewhere,
 * registerConfigManager has to run before registerLocalization and registerAssetBundleProvider.
 * The objects built only as parts of a service are not registered themselves.
 */
using Velmora.Game.Account.Levels;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Registry;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Cohorts;
using Velmora.Game.Content.Configs;
using Velmora.Game.Content.Images;
using Velmora.Game.Content.Levels;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Packages;
using Velmora.Game.Content.Parameters;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Tasks;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Content;

/// <summary>Puts the services of configurations, texts, levels, packages and pictures together. What is registered already stays.</summary>
public static class ContentServices
{
    public static void registerParametersProvider(IServiceLocator services)
    {
        // What fillParameters returns is what gets registered, so the parameters are filled before
        // anyone can ask for the provider.
        if (!services.hasService<IGameParametersProvider>())
            services.registerService<IGameParametersProvider>(new GameParametersProvider().fillParameters());
    }

    /// <summary>
    /// The configurations: built-in or cached ones at once, and newer ones from the server on every connection. Needs the
    /// game socket, its push receiver and the server's clock.
    /// </summary>
    /// <param name="services">Where they are registered.</param>
    /// <param name="getPopupManager">Where a full disk is reported.</param>
    /// <param name="onParsingError">Told why a reply of the server can't be read.</param>
    public static void registerConfigManager(
        IServiceLocator services, Func<IPopupManager> getPopupManager, Action<string> onParsingError)
    {
        // This one check decides for all three registrations below: where a provider is present,
        // neither the updater nor the monitor is registered here, and onParsingError is never
        // attached.
        if (services.hasService<IConfigProvider>())
            return;
        var socket = services.getService<ISocketConnectionProvider>();
        // The sender and the device identifier provider are made for this loader alone; methods
        // below that ask the locator for them need them registered elsewhere.
        var loader = new ConfigLoader(
            new SocketCommandSender(socket, services.getService<IServerTimestampHolder>()), new DeviceIdentifierProvider());
        loader.parsingError += onParsingError;
        // The cache reads its folder in the constructor, before a handler can be attached, so
        // trouble at that point is only logged and shows no popup.
        var cache = new ConfigCache("");
        // The popup manager is asked for only when an error occurs, so it may be created later
        // than the configurations.
        cache.onError += error => getPopupManager().showPopup<ErrorPopup>()?.setText(error.toHumanReadableText());
        var monitor = new ConfigMonitor();
        var updater = new ConfigUpdater(loader, cache, new EmbeddedConfigProvider(),
            services.getService<ICommandReceiver>(), socket, monitor.configsUpdated);
        // One object stands behind both interfaces, so those who read configurations and those who
        // update them work on the same set.
        services.registerService<IConfigProvider>(updater);
        services.registerService<IConfigUpdater>(updater);
        services.registerService<IConfigMonitor>(monitor);
    }

    public static void registerLocalization(IServiceLocator services)
    {
        // Checked apart from the manager and registered first, because the manager takes the
        // settings from the locator just below.
        if (!services.hasService<ILanguageSettings>())
            services.registerService<ILanguageSettings>(new LanguageSettings());
        if (!services.hasService<ILocalizationManager>())
            services.registerService<ILocalizationManager>(new LocalizationManager(
                services.getService<IConfigProvider>(), services.getService<ILanguageSettings>()));
    }

    public static void registerFCDMonitor(IServiceLocator services)
    {
        if (!services.hasService<IFCDMonitor>())
            services.registerService<IFCDMonitor>(new FCDMonitor(
                services.getService<ICommandReceiver>(), services.getService<ICommandSender>(),
                services.getService<IClientServerAPI>(), services.getService<IDeviceIdentifierProvider>()));
    }

    /// <summary>The downloads of levels. Needs the levels on this device and the player's place among them.</summary>
    public static void registerLevelDownloads(IServiceLocator services)
    {
        // This check stands for three services. Whoever registers an ILevelsDownloader beforehand
        // must also bring the IAsyncLevelDownloader, which the actualizer below asks for, and an
        // ILevelsMonitor if one is wanted.
        if (!services.hasService<ILevelsDownloader>())
        {
            var downloader = new AsyncLevelDownloader(
                services.getService<ICommandSender>(), services.getService<IDeviceIdentifierProvider>(),
                services.getService<IAsyncLevelPersistenceManager>(), services.getService<ICachedLevelPersistenceMetadata>());
            services.registerService<IAsyncLevelDownloader>(downloader);
            var levels = new LevelsDownloaderOptimized(downloader, services.getService<ILevelProgression>());
            services.registerService<ILevelsDownloader>(levels);
            // The monitor gets the same instance that was just registered, so it watches the
            // downloader that the game uses.
            services.registerService<ILevelsMonitor>(new LevelsMonitor(levels));
        }
        // Has its own check and may run when the block above was skipped, so it takes the
        // downloader from the locator and not from a local variable.
        if (!services.hasService<ILevelsActualizer>())
            services.registerService<ILevelsActualizer>(new LevelsActualizer(
                services.getService<IAsyncLevelDownloader>(), services.getService<ICommandReceiver>()));
    }

    /// <summary>
    /// Needs the configurations and the application's actions to be registered.
    /// </summary>
    public static void registerAssetBundleProvider(IServiceLocator services)
    {
        if (!services.hasService<IAssetBundleProvider>())
            services.registerService<IAssetBundleProvider>(new AssetBundleProvider(new AssetBundleLoader(
                new AssetUrlProvider(services.getService<IConfigProvider>()), services.getService<IApplicationActions>())));
    }

    /// <summary>The pictures from the network. Needs the rooms.</summary>
    public static void registerImageDownloaders(IServiceLocator services)
    {
        if (!services.hasService<IImageDownloader>())
            services.registerService<IImageDownloader>(new ImageDownloader());
        // Gets the locator itself, so what it needs from there is not resolved in this method,
        // unlike with the other services.
        if (!services.hasService<IRoomBackgroundImageDownloader>())
            services.registerService<IRoomBackgroundImageDownloader>(new RoomBackgroundImageDownloader(services));
    }
}
