using Velmora.Game.App.Scenes;
using Velmora.Game.Core.Device;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking.Events;
using Velmora.Game.Tracking.Upload;
using Velmora.Game.Ui.Binding;

namespace Velmora.Game.Tracking.Contact;

/// <inheritdoc cref="IContactUsEventTracker"/>
public sealed class ContactUsEventTracker : IContactUsEventTracker
{
    private readonly IDeviceIdentifierProvider _device;
    private readonly CommandSender _sender;
    private readonly ContactUsEventDataProvider _provider;

    public ContactUsEventTracker(
        IModel model, IDeviceIdentifierProvider device, IConnectionChecker connection, IServerTimestampHolder serverTime,
        ILoadingStepsTracker steps, ISceneLoader scenes)
    {
        _device = device;
        _sender = new CommandSender(EnvironmentLinks.TRACKING_SERVER, connection, serverTime) { logEnabled = false };
        _provider = new ContactUsEventDataProvider(model, steps, scenes, sendData);
    }

    public void sendData()
    {
        if (EnvironmentLinks.TRACKING_SERVER.Length == 0)
        {
            logError("No tracking server");
            return;
        }
        var tracking = TrackingSystem.Instance;
        var report = new ContactUsEvent(tracking?.getSessionId() ?? 0, _provider.data)
        {
            packVersion = tracking is { enabledTrackingSystem: true } ? ReportedGame.packVersion : 0,
        };
        upload(new UploadEventsCommand([report], new DeviceInfoData { deviceId = _device.getDeviceId() })).forget();
    }

    public string getTransition() => _provider.data.transition;

    private static void logError(string error) => Log.error("ContactUsEventTracker error " + error);

    private async Task upload(UploadEventsCommand command)
    {
        try
        {
            await _sender.askAsync<EventsCommand.Response>(command);
        }
        catch (ServerResponseException error)
        {
            logError(error.Message);
        }
    }
}
