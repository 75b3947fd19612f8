using Newtonsoft.Json;
using Velmora.Game.Core.Json;

namespace Velmora.Game.Net.Transport;

/// <summary>Receives the server's messages on a socket.</summary>
public class SocketCommandReceiver : ICommandReceiver, IDisposable
{
    public const string PushCommandEvent = "pushCommand";

    private readonly ISocketConnectionProvider _socketConnectionProvider;
    private readonly IServerTimestampHolder _serverTimestampHolder;
    private readonly Dictionary<string, List<Action<string>>> _listeners = [];

    public SocketCommandReceiver(
        ISocketConnectionProvider socketConnectionProvider, IServerTimestampHolder serverTimestampHolder)
    {
        _socketConnectionProvider = socketConnectionProvider;
        _serverTimestampHolder = serverTimestampHolder;
        _socketConnectionProvider.addListener(PushCommandEvent, receive);
    }

    public virtual void addListener(string commandName, Action<string> listener)
    {
        if (!_listeners.TryGetValue(commandName, out var listeners))
            _listeners[commandName] = listeners = [];
        listeners.Add(listener);
    }

    public virtual void removeListener(string commandName, Action<string> listener) =>
        _listeners.GetValueOrDefault(commandName)?.Remove(listener);

    public virtual void Dispose()
    {
        _socketConnectionProvider.removeListener(PushCommandEvent, receive);
        GC.SuppressFinalize(this);
    }

    private void receive(string data)
    {
        BasePushCommand push;
        try
        {
            push = JsonMapper.read<BasePushCommand>(data);
        }
        catch (JsonException error)
        {
            Log.error($"[SocketCommandReceiver] a message could not be read : {error.Message}");
            return;
        }

        if (string.IsNullOrEmpty(push.c))
            return;
        Log.info($"Received command: {SecretMask.mask(data)}");
        _serverTimestampHolder.timestamp = unchecked((int)push.ts);
        if (!_listeners.TryGetValue(push.c, out var listeners))
            return;
        foreach (var listener in listeners.ToArray())
            listener(data);
    }
}
