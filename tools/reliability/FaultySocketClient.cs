using Velmora.Engine;
using Velmora.Game.Net.Transport;

namespace Velmora.Tools.Reliability;

/// <summary>
/// A bad line between a game and its server: requests and replies come late and in another order, and now and then the
/// connection drops between any of them.
/// </summary>
public sealed class FaultySocketClient : ISocketClient
{
    private const int LONGEST_DELAY = 20;
    private const int LONGEST_DROP = 60;

    private readonly ISocketClient _inner;
    private readonly Chance _chance;
    private int _connection;
    private bool _isOpen;

    public FaultySocketClient(ISocketClient inner, Chance chance)
    {
        _inner = inner;
        _chance = chance;
        _inner.onConnected += open;
        _inner.onDisconnected += cut;
        _inner.onReceived += (name, text) => later(() => onReceived?.Invoke(name, text));
    }

    public event Action? onConnected;

    public event Action? onReconnecting;

    public event Action? onDisconnected;

    public event Action<string, string>? onReceived;

    /// <summary>How likely each request and each reply is to meet a drop.</summary>
    public double dropChance { get; set; } = 0.15;

    /// <summary>The requests that were put on the line since it last came up.</summary>
    public List<string> sent { get; } = [];

    public void connect(IReadOnlyDictionary<string, string> query) => _inner.connect(query);

    public void emit(string eventName, string body)
    {
        sent.Add(body);
        later(() => _inner.emit(eventName, body));
    }

    public void disconnect() => _inner.disconnect();

    /// <summary>The server is gone until <see cref="restore"/>.</summary>
    public void cut()
    {
        _isOpen = false;
        onDisconnected?.Invoke();
    }

    public void restore()
    {
        onReconnecting?.Invoke();
        open();
    }

    private void open()
    {
        _isOpen = true;
        _connection++;
        sent.Clear();
        onConnected?.Invoke();
    }

    // What is on its way when the connection drops is lost.
    private void later(Action action) => carry(action, _connection).forget();

    private async Task carry(Action action, int connection)
    {
        if (!_isOpen)
            return;
        await Delay.frames(_chance.range(1, LONGEST_DELAY));
        if (connection != _connection || !_isOpen)
            return;
        if (_chance.happens(dropChance))
            await drop();
        else
            action();
    }

    private async Task drop()
    {
        cut();
        await Delay.frames(_chance.range(1, LONGEST_DROP));
        restore();
    }
}
