using Velmora.Game.Net.Transport;

namespace Velmora.Desktop;

/// <summary>Lets a game fetch its configurations from the server, and keeps back whatever else it says until it may go on.</summary>
public sealed class PatientLine : ISocketClient
{
    private readonly ISocketClient _line;
    private readonly Func<bool> _mayGoOn;
    private readonly List<(string name, string body)> _kept = [];
    private bool _hasSpoken;

    private PatientLine(ISocketClient line, Func<bool> mayGoOn) => (_line, _mayGoOn) = (line, mayGoOn);

    public event Action? onConnected { add => _line.onConnected += value; remove => _line.onConnected -= value; }

    public event Action? onReconnecting { add => _line.onReconnecting += value; remove => _line.onReconnecting -= value; }

    public event Action? onDisconnected { add => _line.onDisconnected += value; remove => _line.onDisconnected -= value; }

    public event Action<string, string>? onReceived { add => _line.onReceived += value; remove => _line.onReceived -= value; }

    /// <summary>Puts one between the game that is starting and its server.</summary>
    public static void plug(Func<bool> mayGoOn)
    {
        var connect = SocketClients.create;
        SocketClients.create = address => new PatientLine(connect(address), mayGoOn);
    }

    public void connect(IReadOnlyDictionary<string, string> query) => _line.connect(query);

    public void disconnect() => _line.disconnect();

    public void emit(string eventName, string body)
    {
        if (!_hasSpoken || (_kept.Count == 0 && _mayGoOn()))
        {
            _hasSpoken = true;
            _line.emit(eventName, body);
            return;
        }
        _kept.Add((eventName, body));
        if (_kept.Count == 1)
            sayLater().forget();
    }

    private async Task sayLater()
    {
        await Delay.until(_mayGoOn);
        foreach (var (name, body) in _kept)
            _line.emit(name, body);
        _kept.Clear();
    }
}
