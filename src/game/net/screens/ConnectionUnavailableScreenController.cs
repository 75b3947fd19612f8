using Velmora.Game.Net.Transport;
using Velmora.Game.Ui.Popups;

namespace Velmora.Game.Net.Screens;

/// <inheritdoc cref="IConnectionUnavailableScreenController"/>
/// <remarks>After the first connection it has nothing left to do.</remarks>
public sealed class ConnectionUnavailableScreenController : IConnectionUnavailableScreenController
{
    private const int MAX_RECONNECTIONG_ATTEMPS = 3;

    private readonly Func<IPopupManager> _getPopupManager;
    private readonly IConnectionChecker _connectionChecker;
    private readonly ISocketConnectionProvider _socketConnectionProvider;
    private int _reconnectionAttrmps;
    private bool _screenActive;
    private bool _initialConnectionEstablished;

    public ConnectionUnavailableScreenController(
        Func<IPopupManager> getPopupManager, IConnectionChecker connectionChecker, ISocketConnectionProvider socket)
    {
        _getPopupManager = getPopupManager;
        _connectionChecker = connectionChecker;
        _socketConnectionProvider = socket;
        connectionChecker.attachOnConnectionChanged(onConnectionStatusChanged);
        socket.onDisconnected += onDisconnected;
        socket.onConnected += onConnected;
        socket.onReconnecting += onReconnecting;
    }

    private bool isConnected => _connectionChecker.hasConnection && _socketConnectionProvider.isConnectionOpen;

    private void onConnectionStatusChanged(bool status)
    {
        if (_initialConnectionEstablished)
            return;
        if (status && _socketConnectionProvider.isConnectionOpen)
            onConnected();
        else
            onDisconnected();
    }

    private void onDisconnected()
    {
        if (!_initialConnectionEstablished && !isConnected && !_screenActive)
            show();
    }

    private void onReconnecting()
    {
        if (_screenActive || _initialConnectionEstablished || ++_reconnectionAttrmps < MAX_RECONNECTIONG_ATTEMPS)
            return;
        show();
        _reconnectionAttrmps = 0;
    }

    private void onConnected()
    {
        _initialConnectionEstablished = true;
        if (!_screenActive)
            return;
        _screenActive = false;
        _getPopupManager().hidePopup<ConnectionUnavailableScreen>();
    }

    private void show()
    {
        _screenActive = true;
        _getPopupManager().showPopup<ConnectionUnavailableScreen>();
    }
}
