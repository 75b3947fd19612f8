using Velmora.Game.App.Contexts;
using Velmora.Game.Content.Localization;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking.Firebase;

namespace Velmora.Game.Notifications;

/// <inheritdoc cref="IPushNotificationsManager"/>
public sealed class PushNotificationsManager(
    ICommandSender commandSender, IDeviceIdentifierProvider device, Func<ILocalizationManager> getTexts,
    Func<IFeatureStatusProvider> getFeatures) : IPushNotificationsManager
{
    private const string TAG = $"[{nameof(PushNotificationsManager)}]";

    private readonly IPushNotifications _poster = PushNotificationsFactory.create();
    private readonly PushNotificationTimeCalculator _times =
        new(static () => World.current.clock.localNow.DateTime, (TimeSpan.FromHours(9), TimeSpan.FromHours(21)));

    public async Task register()
    {
        Log.info($"{TAG} try to register push notifications");
        if (FirebaseDependenciesResolver.firebase is not { } firebase)
            return;
        var status = await FirebaseDependenciesResolver.awaitDependenciesResolution();
        if (status == DependencyStatus.Available)
            await tryToRetrieveFirebaseToken(firebase);
        else
            Log.error($"{TAG} failed to register push notifications. Firebase depencency status: {status}");
    }

    public void scheduleNotifications(TimeSpan livesScheduledTime) =>
        new NotificationScheduler(_poster, () => livesScheduledTime, _times, getTexts, getFeatures).schedule();

    public void cancelNotifications() => _poster.cancelNotifications();

    private async Task tryToRetrieveFirebaseToken(IFirebase firebase)
    {
        try
        {
            onTokenReceived(await firebase.getTokenAsync());
            firebase.messageReceived += static sender => Log.info($"{TAG} Received remote message from {sender}");
            _poster.register();
        }
        catch (Exception error)
        {
            Log.error($"{TAG} failed to register push notifications {error}");
        }
    }

    private void onTokenReceived(string token)
    {
        Log.info($"{TAG} a registration token was received");
        var handler = new ResponseHandler();
        handler.registerHandler(UpdateFirebaseTokenCommand.name, static reply => Log.info($"{TAG} onUpdateFirebaseTokenReceived: {reply}"));
        handler.registerErrorHandler(UpdateFirebaseTokenCommand.name,
            static error => Log.info($"{TAG} onUpdateFirebaseTokenError: {error}"));
        commandSender.sendCommand(new UpdateFirebaseTokenCommand(device.getDeviceId(), token), handler);
    }
}
