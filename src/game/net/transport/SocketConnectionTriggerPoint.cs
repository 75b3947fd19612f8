namespace Velmora.Game.Net.Transport;

/// <summary>Fires at every connection; who joins while the connection is open hears of it at once.</summary>
public sealed class SocketConnectionTriggerPoint : ISyncTriggerPoint, IDisposable
{
    private readonly ISocketConnectionProvider _socketConnection;
    private Action _onSync = () => { };

    public SocketConnectionTriggerPoint(ISocketConnectionProvider socketConnection)
    {
        _socketConnection = socketConnection;
        _socketConnection.onConnected += sync;
    }

    public event Action onSync
    {
        add
        {
            if (_socketConnection.isConnectionOpen)
                value();
            _onSync += value;
        }
        remove => _onSync = _onSync - value ?? (() => { });
    }

    public void Dispose() => _socketConnection.onConnected -= sync;

    private void sync() => _onSync();
}
