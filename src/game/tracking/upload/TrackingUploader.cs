/*
 * Sends queued events in packs over a dedicated socket, one pack at a time. The constructor
 * creates the sender and receiver only if there is a client for the address. Each call of
 * sendWhenReady starts at most one pack, and only after the server's greeting has supplied a
 * session id and any rest after an error is over. A pack is removed from the queue only when the
 * reply reports success.
 */
using Newtonsoft.Json;
using Velmora.Game.App.Session;
using Velmora.Game.Content.Configs;
using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Api;
using Velmora.Game.Net.Screens;
using Velmora.Game.Net.Transport;
using Velmora.Game.Tracking.State;

namespace Velmora.Game.Tracking.Upload;

/// <summary>Brings the queue to the tracking server, pack by pack, over a socket of its own. Without an address it does nothing.</summary>
public sealed class TrackingUploader : IDisposable
{
    private const int MAX_EVENTS_TO_SEND = 2;
    private const double SECONDS_AFTER_AN_ERROR = 1;
    private const double SECONDS_AFTER_A_REFUSAL = 30;

    private readonly EventQueue _queue;
    private readonly Func<TrackingContainer> _getState;
    private readonly Action _onUnknownDevice;
    private readonly IConnectionChecker _connection;
    private readonly SocketConnectionProvider? _socket;
    private readonly SocketCommandSender? _sender;
    private readonly SocketCommandReceiver? _receiver;
    private bool _sessionStarted;
    private bool _isSending;
    /// <summary>
    /// Compared with the clock's realTime; no pack starts before it is reached, and 0 lifts the
    /// rest.
    /// </summary>
    private double _restsUntil;

    public TrackingUploader(IServiceLocator services, EventQueue queue, Func<TrackingContainer> getState, Action onUnknownDevice)
    {
        (_queue, _getState, _onUnknownDevice) = (queue, getState, onUnknownDevice);
        _connection = services.getService<IConnectionChecker>();
        var address = EnvironmentLinks.SOCKET_TRACKING_API;
        Log.info("[TrackingSystem] socket url: " + address);
        // Without a client the socket, sender and receiver stay null, so hasServer is false and
        // sendWhenReady never gets past its checks.
        if (SocketClients.createForTracking(address) is not { } client)
            return;

        var serverTime = services.getService<IServerTimestampHolder>();
        _socket =
            new SocketConnectionProvider(address, services.getService<IDeviceIdentifierProvider>(), client, SocketClients.TRACKING_CHANNEL);
        _socket.onReconnecting +=
            () => services.waitService<ILoadingStepsTracker>(static steps => steps.track(LoadingSteps.SocketReconnection, ""));
        // Packs would fill the log, and hold receipts.
        _sender = new SocketCommandSender(_socket, serverTime) { logEnabled = false };
        _receiver = new SocketCommandReceiver(_socket, serverTime);
        _receiver.addListener(SessionStartedCommand.name, onSessionStarted);
    }

    public bool hasServer => _socket != null;

    public bool hasSocketConnection => _socket is { isConnectionOpen: true };

    /// <summary>
    /// A missing config and a configured 0 both give 2, while a configured 5 asks the queue for 5.
    /// </summary>
    private static int packSize =>
        ReportedGame.config<GeneralConfig>()?.tracking.maxEventsToSend is { } size and not 0 ? size : MAX_EVENTS_TO_SEND;

    /// <summary>Sends the next pack, if there is one and nothing stands in its way.</summary>
    public void sendWhenReady()
    {
        // The connection check also rules out a null socket, which is why sendTrackingEvents can
        // use the sender without a test.
        if (_queue.count > 0 && !_isSending && _sessionStarted && hasSocketConnection && _connection.hasConnection
            && World.current.clock.realTime >= _restsUntil && GameSession.Instance is { isAuthProcessComplete: true })
            sendTrackingEvents().forget();
    }

    public void Dispose()
    {
        _receiver?.Dispose();
        _socket?.disconnectSocket();
    }

    private async Task sendTrackingEvents()
    {
        // Set before the first await, so another call of sendWhenReady can't start a second pack
        // meanwhile; the finally block clears it also after an error.
        _isSending = true;
        try
        {
            var pack = _queue.getPack(packSize);
            var command = await SendTrackingEventsCommand.CreateAsync(pack, DeviceInfoData.of(_getState().deviceInfo));
            onEventsSent(pack, JsonMapper.read<EventsCommand.Response>(await _sender!.sendCommandAsync(command)));
        }
        catch (ServerResponseException error)
        {
            onEventsSendingError(error.Message, SECONDS_AFTER_AN_ERROR);
        }
        catch (JsonException error)
        {
            // CreateAsync handles JSON errors from writing the pack itself, so one caught here,
            // such as from an unreadable reply, rests as long as a refusal.
            onEventsSendingError(error.Message, SECONDS_AFTER_A_REFUSAL);
        }
        finally
        {
            _isSending = false;
        }
    }

    private void onEventsSent(List<TrackingEvent> pack, EventsCommand.Response reply)
    {
        // Comes before the status check, so an unknown device is reported even when the pack is
        // refused.
        if (reply.data is { unknownDevice: true })
            _onUnknownDevice();
        if (reply.status_code == ClientServerAPICodes.StatusCode.SUCCESS)
            _queue.remove(pack);
        else
            onEventsSendingError(reply.status_code.ToString(), SECONDS_AFTER_A_REFUSAL);
    }

    private void onEventsSendingError(string reason, double rest)
    {
        Log.error("[TrackingSystem] can't send events by reason : " + reason);
        // At a realTime of 100 a refusal holds packs back until 130, unless a new greeting resets
        // this to 0 first.
        _restsUntil = World.current.clock.realTime + rest;
    }

    /// <summary>
    /// A greeting without data or with broken JSON is only logged; session id, flag and rest stay
    /// as they were.
    /// </summary>
    private void onSessionStarted(string text)
    {
        try
        {
            if (JsonMapper.read<SessionStartedCommand>(text).data is { } data)
                (_getState().session.sessionId, _sessionStarted, _restsUntil) = (data.sessionId, true, 0);
            else
                Log.error("[TrackingSystem] received session started data is null");
        }
        catch (JsonException error)
        {
            Log.error("[TrackingSystem] can't parse session started command: " + error.Message);
        }
    }
}
