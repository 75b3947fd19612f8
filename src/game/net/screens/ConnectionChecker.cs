using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Screens;

/// <summary>Follows the game socket; after a return to the game it asks the machine whether there is a network.</summary>
public sealed class ConnectionChecker : IConnectionChecker, IDisposable
{
    private readonly IApplicationActions _applicationActions;
    private readonly Func<bool> _isServerReachable;
    private Action<bool>? _onConnectionStatusChanged;
    private bool _previousConnectionStatus;
    private ISocketConnectionProvider? _socket;
    private DelayedCall? _waiting;

    public ConnectionChecker(IApplicationActions applicationActions, IServiceLocator serviceLocator, Func<bool>? isServerReachable = null)
    {
        _isServerReachable = isServerReachable ?? Reachability.isServerReachable;
        hasConnection = _isServerReachable();
        _applicationActions = applicationActions;
        _applicationActions.onResume += onResume;
        serviceLocator.waitService<ISocketConnectionProvider>(socket =>
        {
            _socket = socket;
            socket.onConnected += () => follow(true);
            socket.onDisconnected += () => follow(false);
        });
    }

    public bool hasConnection { get; private set; }

    public void attachOnConnectionChanged(Action<bool> listener) => _onConnectionStatusChanged += listener;

    public void detachOnConnectionChanged(Action<bool> listener) => _onConnectionStatusChanged -= listener;

    public void Dispose()
    {
        _applicationActions.onResume = (_applicationActions.onResume - onResume)!;
        _waiting?.cancel();
    }

    private void follow(bool isConnected)
    {
        hasConnection = isConnected;
        var hasChanged = _previousConnectionStatus != isConnected;
        _previousConnectionStatus = isConnected;
        if (hasChanged)
            _onConnectionStatusChanged?.Invoke(isConnected);
    }

    private void onResume()
    {
        hasConnection = _isServerReachable();
        if (!hasConnection)
            waitForNetwork();
    }

    /// <summary>A computer wakes before its network, and a socket that has held meanwhile says nothing of either.</summary>
    private void waitForNetwork()
    {
        _waiting?.cancel();
        _waiting = World.current.delays.add(1, true, () =>
        {
            if (!_isServerReachable())
                waitForNetwork();
            else if (_socket is { isConnectionOpen: true } && !hasConnection)
            {
                _previousConnectionStatus = false;
                follow(true);
            }
        });
    }
}
