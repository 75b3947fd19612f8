using Velmora.Game.Net.Transport;

namespace Velmora.Tests.Desktop;

/// <summary>A line to the server that comes up only when the test lets it.</summary>
public sealed class LateLine
{
    private readonly List<Action> _waiting = [];

    public ISocketClient hold(ISocketClient client) => new Held(client, _waiting);

    public void open()
    {
        foreach (var connect in _waiting)
            connect();
    }

    private sealed class Held(ISocketClient client, List<Action> waiting) : ISocketClient
    {
        public event Action? onConnected { add => client.onConnected += value; remove => client.onConnected -= value; }

        public event Action? onReconnecting { add => client.onReconnecting += value; remove => client.onReconnecting -= value; }

        public event Action? onDisconnected { add => client.onDisconnected += value; remove => client.onDisconnected -= value; }

        public event Action<string, string>? onReceived { add => client.onReceived += value; remove => client.onReceived -= value; }

        public void connect(IReadOnlyDictionary<string, string> query) => waiting.Add(() => client.connect(query));

        public void emit(string eventName, string body) => client.emit(eventName, body);

        public void disconnect() => client.disconnect();
    }
}
