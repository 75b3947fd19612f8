using Velmora.Game.Net.Transport;

namespace Velmora.Tests.Game.Net.Transport;

/// <summary>A connection whose other end is the test.</summary>
public sealed class FakeSocket : ISocketConnectionProvider
{
    private readonly Dictionary<string, List<Action<string>>> _listeners = [];

    public readonly List<(string name, string body)> sent = [];
    public Action<string>? onEmit;

    public event Action onConnected = () => { };

    public event Action onDisconnected = () => { };

    public event Action onReconnecting = () => { };

    public bool isConnectionOpen { get; private set; }

    public void addListener(string eventName, Action<string> listener)
    {
        if (!_listeners.TryGetValue(eventName, out var listeners))
            _listeners[eventName] = listeners = [];
        listeners.Add(listener);
    }

    public void removeListener(string eventName, Action<string> listener) => _listeners[eventName].Remove(listener);

    public void emit(string eventName, string body)
    {
        sent.Add((eventName, body));
        onEmit?.Invoke(body);
    }

    public void disconnectSocket() => close();

    public void open()
    {
        isConnectionOpen = true;
        onConnected();
    }

    public void close()
    {
        isConnectionOpen = false;
        onDisconnected();
    }

    public void reconnect() => onReconnecting();

    public void receive(string eventName, string text)
    {
        foreach (var listener in _listeners.GetValueOrDefault(eventName)?.ToArray() ?? [])
            listener(text);
    }

    public int listenerCount(string eventName) => _listeners.GetValueOrDefault(eventName)?.Count ?? 0;
}
