using Velmora.Game.Net.Transport;

namespace Velmora.Tests.Desktop;

/// <summary>A line to the server that comes up only when the test lets it.</summary>
public sealed class LateLine
{
    private Action? _onOpened;
    private Action? _onRefused;
    private Action? _deliver;

    /// <summary>What becomes of the server's words on their way.</summary>
    public Func<string, string> garble { get; set; } = static text => text;

    /// <summary>Asked with each of the server's words: whether they stay on their way until <see cref="deliver"/>.</summary>
    public Func<string, bool> delays { get; set; } = static _ => false;

    /// <summary>The commands that the game has sent, whole.</summary>
    public List<string> sent { get; } = [];

    /// <summary>Puts one between the game that is starting and its server.</summary>
    public static LateLine plug()
    {
        var line = new LateLine();
        var connect = SocketClients.create;
        SocketClients.create = address => new Held(connect(address), line);
        return line;
    }

    public void open() => _onOpened?.Invoke();

    public void deliver()
    {
        delays = static _ => false;
        _deliver?.Invoke();
        _deliver = null;
    }

    /// <summary>An attempt to connect has failed, and the next begins.</summary>
    public void refuse() => _onRefused?.Invoke();

    private sealed class Held : ISocketClient
    {
        private readonly ISocketClient _client;
        private readonly LateLine _line;

        public Held(ISocketClient client, LateLine line)
        {
            (_client, _line) = (client, line);
            client.onReceived += (name, text) =>
            {
                if (line.delays(text))
                    line._deliver += () => onReceived?.Invoke(name, text);
                else
                    onReceived?.Invoke(name, line.garble(text));
            };
        }

        public event Action<string, string>? onReceived;

        public event Action? onConnected { add => _client.onConnected += value; remove => _client.onConnected -= value; }

        public event Action? onReconnecting { add => _line._onRefused += value; remove => _line._onRefused -= value; }

        public event Action? onDisconnected { add => _client.onDisconnected += value; remove => _client.onDisconnected -= value; }

        public void connect(IReadOnlyDictionary<string, string> query) => _line._onOpened += () => _client.connect(query);

        public void emit(string eventName, string body)
        {
            _line.sent.Add(body);
            _client.emit(eventName, body);
        }

        public void disconnect() => _client.disconnect();
    }
}
