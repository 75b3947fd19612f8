using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Net.Transport;

namespace Velmora.Tests.Desktop.Events;

/// <summary>
/// A line to the server that loses replies: the server has done the work, and the connection drops before the game hears of it.
/// </summary>
internal sealed class FlakyLine : ISocketClient
{
    private readonly Dictionary<string, IDisposable> _asked = [];
    private ISocketClient _client = null!;

    public event Action? onConnected;

    public event Action? onReconnecting { add { } remove { } }

    public event Action? onDisconnected;

    public event Action<string, string>? onReceived;

    /// <summary>Asked with the command of each reply.</summary>
    public Func<string, bool> loses { get; set; } = static _ => false;

    /// <summary>These commands never reach the server.</summary>
    public Func<string, bool> swallows { get; set; } = static _ => false;

    /// <summary>The server fails at these commands, and says so.</summary>
    public Func<string, bool> fails { get; set; } = static _ => false;

    /// <summary>While set, a line that has dropped stays down.</summary>
    public bool staysDown { get; set; }

    /// <summary>May change what a request says before the server gets it.</summary>
    public Action<JObject> changes { get; set; } = static _ => { };

    /// <summary>The seconds that a reply to a command takes.</summary>
    public Func<string, float> takes { get; set; } = static _ => 0;

    public int lostReplies { get; private set; }

    /// <summary>All requests, as they were written.</summary>
    public List<string> sent { get; } = [];

    private bool isDown { get; set; }

    public static FlakyLine plug()
    {
        var (line, connect) = (new FlakyLine(), SocketClients.create);
        SocketClients.create = address =>
        {
            line._client = connect(address);
            line._client.onConnected += () => line.onConnected?.Invoke();
            line._client.onReceived += line.receive;
            line._client.onDisconnected += line.stopWaiting;
            return line;
        };
        return line;
    }

    public void connect(IReadOnlyDictionary<string, string> query) => _client.connect(query);

    public void emit(string eventName, string body)
    {
        sent.Add(body);
        var request = JObject.Parse(body);
        var command = request.Value<string>("c") ?? "";
        if (swallows(command))
            return;
        if (fails(command))
        {
            var answer = new JObject { ["u"] = request["u"], ["c"] = command, ["status_code"] = 6 }.ToString();
            World.current.loop.post(() => onReceived?.Invoke(eventName, answer));
            return;
        }
        // An answer from another process takes its time, and the game's clock must not run away from it.
        if (_client is SocketIoClient && request.Value<string>("u") is { } id && !_asked.ContainsKey(id))
            _asked.Add(id, World.current.loop.hold());
        changes(request);
        _client.emit(eventName, request.ToString(Formatting.None));
    }

    public void disconnect() => _client.disconnect();

    private void receive(string eventName, string text)
    {
        var reply = JObject.Parse(text);
        var command = (string?)reply["c"] ?? "";
        if (_asked.Remove((string?)reply["u"] ?? "", out var hold))
            hold.Dispose();
        if (isDown)
            return;
        if (loses(command))
            drop().forget();
        else if (takes(command) is > 0 and var seconds)
            World.current.delays.add(seconds, true, () => onReceived?.Invoke(eventName, text));
        else
            onReceived?.Invoke(eventName, text);
    }

    private void stopWaiting()
    {
        foreach (var hold in _asked.Values)
            hold.Dispose();
        _asked.Clear();
    }

    private async Task drop()
    {
        (isDown, lostReplies) = (true, lostReplies + 1);
        onDisconnected?.Invoke();
        await Delay.frames(10);
        await Delay.until(() => !staysDown);
        isDown = false;
        onConnected?.Invoke();
    }
}
