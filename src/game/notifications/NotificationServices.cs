using Velmora.Game.Account.Progress;
using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Localization;
using Velmora.Game.Content.Updates;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Notifications;

/// <summary>Puts the notifications together, and lets each upload of the progress say whether they are allowed.</summary>
public static class NotificationServices
{
    public static void register(IServiceLocator services)
    {
        if (services.hasService<IPushNotificationsManager>())
            return;
        var manager = new PushNotificationsManager(services.getService<ICommandSender>(), services.getService<IDeviceIdentifierProvider>(),
            services.getService<ILocalizationManager>, services.getService<IFeatureStatusProvider>);
        var status = PushNotificationStatusProviderCreator.create();
        services.registerService<IPushNotificationsManager>(manager);
        services.registerService(status);
        services.waitService<IConfigMonitor>(configs => configs.ensureConfigsUpdated(() => manager.register().forget()));
        services.waitServices<IClientServerAPI, IPlayerPersistenceManager>((api, progress) =>
            api.onUserDataStartUploading += () => progress.player.pn = status.enabled);
    }
}
