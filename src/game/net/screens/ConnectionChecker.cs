using Velmora.Game.App.Session;
using Velmora.Game.Core.Registry;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Net.Screens;

/// <summary>Follows the game socket; after a return to the game it asks the machine whether there is a network.</summary>
public sealed class ConnectionChecker : IConnectionChecker, IDisposable
{
    private readonly IApplicationActions _applicationActions;
    private Action<bool>? _onConnectionStatusChanged;
    private bool _previousConnectionStatus;

    public ConnectionChecker(IApplicationActions applicationActions, IServiceLocator serviceLocator)
    {
        hasConnection = Reachability.isServerReachable();
        _applicationActions = applicationActions;
        _applicationActions.onResume += onResume;
        serviceLocator.waitService<ISocketConnectionProvider>(socket =>
        {
            socket.onConnected += () => follow(true);
            socket.onDisconnected += () => follow(false);
        });
    }

    public bool hasConnection { get; private set; }

    public void attachOnConnectionChanged(Action<bool> listener) => _onConnectionStatusChanged += listener;

    public void detachOnConnectionChanged(Action<bool> listener) => _onConnectionStatusChanged -= listener;

    public void Dispose() => _applicationActions.onResume = (_applicationActions.onResume - onResume)!;

    private void follow(bool isConnected)
    {
        hasConnection = isConnected;
        var hasChanged = _previousConnectionStatus != isConnected;
        _previousConnectionStatus = isConnected;
        if (hasChanged)
            _onConnectionStatusChanged?.Invoke(isConnected);
    }

    private void onResume() => hasConnection = Reachability.isServerReachable();
}
