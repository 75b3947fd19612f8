using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;
using Velmora.Server;

namespace Velmora.Host;

/// <summary>
/// One game on a web socket, in the framing of Socket.IO: texts that begin with the kind of packet. 0 opens, 2 and 3 are
/// ping and pong, 40 joins, 41 leaves, 42 carries an event.
/// </summary>
public sealed class SocketIoConnection
{
    /// <summary>A game that lets more characters than this wait for it does not read, and is dropped.</summary>
    private const int LONGEST_BACKLOG = 8 << 20;

    private readonly WebSocket _socket;
    private readonly GameServer _server;
    private readonly ServerConnection _connection;
    private readonly TimeSpan _pingInterval;
    private readonly Channel<string> _outgoing = Channel.CreateUnbounded<string>(new() { SingleReader = true });
    private readonly CancellationTokenSource _closed = new();
    private bool _hasAnsweredPing = true;
    private int _backlog;

    /// <param name="socket">The web socket, already open.</param>
    /// <param name="server">What answers.</param>
    /// <param name="deviceId">Whose game it is.</param>
    /// <param name="pingInterval">How often the game is asked whether it is still there; it has until the next time to answer.</param>
    /// <param name="isForTracking">Whether it carries the game's analytics.</param>
    public SocketIoConnection(WebSocket socket, GameServer server, string deviceId, TimeSpan pingInterval, bool isForTracking = false)
    {
        _pingInterval = pingInterval;
        _socket = socket;
        _server = server;
        _connection =
            new ServerConnection(deviceId, text => sendEvent(SocketCommandReceiver.PushCommandEvent, text), isRemote: true, isForTracking);
    }

    /// <summary>Serves the game until one side ends the connection.</summary>
    public async Task run(CancellationToken aborted)
    {
        using var _ = aborted.Register(_closed.Cancel);
        send("0" + JsonMapper.write(new JObject
        {
            ["sid"] = Guid.NewGuid().ToString("N"),
            ["upgrades"] = new JArray(),
            ["pingInterval"] = (int)_pingInterval.TotalMilliseconds,
            ["pingTimeout"] = (int)_pingInterval.TotalMilliseconds,
            ["maxPayload"] = GameServer.MAX_REQUEST_LENGTH,
        }));
        try
        {
            await Task.WhenAny(write(), ping(), read());
        }
        finally
        {
            _server.disconnect(_connection);
            _outgoing.Writer.TryComplete();
            await _closed.CancelAsync();
            _socket.Abort();
        }
    }

    private async Task read()
    {
        var message = new IncomingText(GameServer.MAX_REQUEST_LENGTH);
        var buffer = new byte[16 * 1024];
        while (true)
        {
            var part = await _socket.ReceiveAsync(buffer.AsMemory(), _closed.Token);
            if (part.MessageType != WebSocketMessageType.Text)
                return;
            message.add(buffer.AsSpan(0, part.Count));
            if (!part.EndOfMessage)
                continue;
            if (!take(message))
                return;
            message.clear();
        }
    }

    private bool take(IncomingText message)
    {
        if (message.isTooLong)
        {
            sendEvent(SocketCommandSender.CommandEvent, _server.refuseTooLong(message.end));
            return true;
        }
        var text = message.text;
        if (text.StartsWith("42"))
            takeEvent(text);
        else if (text.StartsWith("40"))
            join();
        else if (text.StartsWith('3'))
            _hasAnsweredPing = true;
        return !text.StartsWith("41") && !text.StartsWith('1');
    }

    private void join()
    {
        send($"40{{\"sid\":\"{Guid.NewGuid():N}\"}}");
        _server.connect(_connection);
    }

    private void takeEvent(string text)
    {
        // What is no event is answered as well: the server refuses it like any request that can't be read.
        var (name, body) = readEvent(text) ?? (SocketCommandSender.CommandEvent, text);
        if (name == SocketCommandSender.CommandEvent)
            sendEvent(name, _server.answer(_connection, body));
    }

    private static (string name, string body)? readEvent(string text)
    {
        // An id for an acknowledgement may stand between the kind and the event.
        var start = text.IndexOf('[');
        try
        {
            return start > 0 && JsonMapper.parse(text[start..]) is JArray { Count: 2 } packet
                && packet[0].Type == JTokenType.String && packet[1].Type == JTokenType.String
                ? ((string)packet[0]!, (string)packet[1]!)
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private async Task ping()
    {
        using var timer = new PeriodicTimer(_pingInterval);
        while (await timer.WaitForNextTickAsync(_closed.Token) && _hasAnsweredPing)
        {
            _hasAnsweredPing = false;
            send("2");
        }
    }

    private async Task write()
    {
        await foreach (var text in _outgoing.Reader.ReadAllAsync(_closed.Token))
        {
            await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, _closed.Token);
            Interlocked.Add(ref _backlog, -text.Length);
        }
    }

    private void sendEvent(string name, string text) => send("42" + JsonMapper.write(new JArray(name, text)));

    private void send(string packet)
    {
        if (Interlocked.Add(ref _backlog, packet.Length) - packet.Length > LONGEST_BACKLOG)
            _socket.Abort();
        else
            _outgoing.Writer.TryWrite(packet);
    }
}
