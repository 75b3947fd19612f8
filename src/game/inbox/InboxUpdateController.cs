/*
 * Turns server pushes and connections into one event, onSync, that InboxManager listens to.
 */
using Velmora.Game.Core.Registry;
using Velmora.Game.Inbox.Net;
using Velmora.Game.Net.Transport;

namespace Velmora.Game.Inbox;

/// <summary>Says when the inbox is to be fetched: at the start, at each connection, and when the server has something new.</summary>
public sealed class InboxUpdateController : ISyncTriggerPoint, IDisposable
{
    private readonly ICommandReceiver _commandReceiver;
    private readonly ISocketConnectionProvider _socketConnection;

    public InboxUpdateController(ICommandReceiver commandReceiver, ISocketConnectionProvider socketConnection,
        IServiceLocator serviceLocator)
    {
        _commandReceiver = commandReceiver;
        _socketConnection = socketConnection;
        commandReceiver.addListener(InboxUpdatedCommand.name, onPush);
        // The manager subscribes in its constructor, so a sync before that would reach nobody. A
        // connection that is already open may raise no onConnected, hence the direct call first.
        serviceLocator.waitService<IInboxManager>(_ =>
        {
            if (socketConnection.isConnectionOpen)
                sync();
            socketConnection.onConnected += sync;
        });
    }

    public event Action? onSync;

    /// <summary>
    /// Takes off both listeners, so that neither a connection nor a push raises onSync afterwards.
    /// </summary>
    public void Dispose()
    {
        _socketConnection.onConnected -= sync;
        _commandReceiver.removeListener(InboxUpdatedCommand.name, onPush);
    }

    private void onPush(string text) => sync();

    private void sync() => onSync?.Invoke();
}
