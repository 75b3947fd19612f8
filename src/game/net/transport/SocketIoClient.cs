using System.Collections.Specialized;
using System.Net.WebSockets;
using System.Text.Json;
using Microsoft.Extensions.DependencyInjection;
using SocketIOClient;
using SocketIOClient.Common;
using SocketIOClient.Protocol.WebSocket;

namespace Velmora.Game.Net.Transport;

/// <summary>A connection to a server on the network. Each attempt is a new socket, so that nothing of a broken one lingers.</summary>
public sealed class SocketIoClient : ISocketClient
{
    private const int ATTEMPTS = int.MaxValue;
    private const double FIRST_DELAY = 1000;
    private const double LONGEST_DELAY = 5000;
    private const double RANDOMIZATION = 0.5;

    // The server asks every 25 seconds whether the game is still there; a cable that was pulled says nothing at all.
    private const double LONGEST_SILENCE = 55;

    private static readonly TimeSpan REQUEST_TIMEOUT = TimeSpan.FromSeconds(20);

    private readonly Uri _uri;
    private readonly MainLoop _loop = World.current.loop;
    private readonly CancellationTokenSource _closed = new();

    /// <summary>What a server has said in the moment between taking the game in and the game's learning of it.</summary>
    private readonly List<(SocketIO socket, string name, string text)> _early = [];

    private SocketIO? _socket;
    private TaskCompletionSource _dropped = new();
    private double _lastHeard;

    public SocketIoClient(string uri)
    {
        if (findFault(uri) is { } fault)
            throw new ArgumentException(fault, nameof(uri));
        _uri = new Uri(uri);
    }

    public event Action? onConnected;

    public event Action? onReconnecting;

    public event Action? onDisconnected;

    public event Action<string, string>? onReceived;

    /// <summary>What is wrong with an address, in words for whoever has set it; null when nothing is.</summary>
    public static string? findFault(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("ws" or "wss" or "http" or "https"))
            return "An address begins with ws:// or wss://, as in ws://127.0.0.1:5180.";
        if (uri.AbsolutePath != "/")
            return $"A server has a name or a port of its own, and no path: {uri.AbsolutePath} has to go.";
        return uri.Scheme is "wss" or "https" || uri.IsLoopback ? null
            : "Only a server on this machine may be reached without encryption.\nAnother one needs wss://, or a tunnel to 127.0.0.1.";
    }

    public void connect(IReadOnlyDictionary<string, string> query) => keepConnected(query).forget();

    public void emit(string eventName, string body)
    {
        if (_socket is { } socket)
            send(socket, eventName, body, _dropped).forget();
    }

    public void disconnect()
    {
        _closed.Cancel();
        drop(_socket);
        _socket = null;
    }

    private async Task keepConnected(IReadOnlyDictionary<string, string> query)
    {
        var failures = 0;
        for (var attempt = 0; attempt < ATTEMPTS; attempt++)
        {
            if (attempt > 0)
            {
                await Delay.realSeconds(delayBefore(failures), token: _closed.Token);
                onReconnecting?.Invoke();
            }
            var dropped = _dropped = new TaskCompletionSource();
            var socket = create(query, dropped);
            if (!await tryConnect(socket))
            {
                failures++;
                drop(socket);
                continue;
            }
            if (_closed.IsCancellationRequested)
            {
                drop(socket);
                return;
            }

            failures = 0;
            _socket = socket;
            onConnected?.Invoke();
            deliverEarly(socket);
            await untilDropped(dropped.Task);
            _socket = null;
            drop(socket);
            onDisconnected?.Invoke();
        }
    }

    private async Task send(SocketIO socket, string eventName, string body, TaskCompletionSource dropped)
    {
        try
        {
            await _loop.onWorker(() => socket.EmitAsync(eventName, [body]).GetAwaiter().GetResult());
        }
        catch (Exception error)
        {
            // A request that got lost is only sent again after a drop.
            Log.info($"[SocketIoClient] the connection is broken: {error.Message}");
            dropped.TrySetResult();
        }
    }

    private async Task untilDropped(Task dropped)
    {
        var clock = World.current.clock;
        _lastHeard = clock.realTime;
        while (!dropped.IsCompleted && !_closed.IsCancellationRequested && clock.realTime - _lastHeard < LONGEST_SILENCE)
            await Task.WhenAny(dropped, Delay.realSeconds(1, token: _closed.Token));
        _closed.Token.ThrowIfCancellationRequested();
    }

    private SocketIO create(IReadOnlyDictionary<string, string> query, TaskCompletionSource dropped)
    {
        var named = new NameValueCollection();
        foreach (var (name, value) in query)
            named.Add(name, value);
        var socket = new SocketIO(_uri, new SocketIOOptions
        {
            Transport = TransportProtocol.WebSocket,
            AutoUpgrade = false,
            Reconnection = false,
            ConnectionTimeout = REQUEST_TIMEOUT,
            Query = named,
        }, static services => services.AddSingleton(new WebSocketOptions { Proxy = new WayOut() }));
        socket.OnDisconnected += (_, _) => _loop.post(() => dropped.TrySetResult());
        socket.OnPing += (_, _) => _loop.post(hear);
        socket.OnAny((name, response) =>
        {
            // The message is a list of its name and what it says.
            using var message = JsonDocument.Parse(response.RawText);
            var text = message.RootElement.GetArrayLength() > 1 ? message.RootElement[1].ToString() : "";
            _loop.post(() =>
            {
                hear();
                if (_socket == socket)
                    onReceived?.Invoke(name, text);
                else
                    _early.Add((socket, name, text));
            });
            return Task.CompletedTask;
        });
        return socket;
    }

    private async Task<bool> tryConnect(SocketIO socket)
    {
        var isJoined = new TaskCompletionSource();
        socket.OnConnected += (_, _) => isJoined.TrySetResult();
        try
        {
            await _loop.onWorker(() =>
            {
                socket.ConnectAsync().WaitAsync(REQUEST_TIMEOUT).GetAwaiter().GetResult();
                isJoined.Task.WaitAsync(REQUEST_TIMEOUT).GetAwaiter().GetResult();
            });
            return true;
        }
        catch (Exception error)
        {
            Log.info($"[SocketIoClient] {_uri} can't be reached: {explain(error)}");
            return false;
        }
    }

    /// <summary>The library only says that it couldn't. The cause, such as a certificate that nobody knows, lies below.</summary>
    private static string explain(Exception error) => error.GetBaseException() is var cause && cause is WebSocketException
        ? $"{cause.Message} A proxy that doesn't pass web sockets on answers with 400, and with 502 to 504 when the server behind it doesn't run."
        : cause.Message;

    private void deliverEarly(SocketIO socket)
    {
        var heard = _early.FindAll(message => message.socket == socket);
        _early.Clear();
        foreach (var (_, name, text) in heard)
            onReceived?.Invoke(name, text);
    }

    private void hear() => _lastHeard = World.current.clock.realTime;

    private static double delayBefore(int failures)
    {
        var delay = Math.Min(FIRST_DELAY * Math.Pow(2, Math.Min(failures, 10)), LONGEST_DELAY);
        var share = 1 + (World.current.looks.unit() * 2 - 1) * RANDOMIZATION;
        return Math.Min(delay * share, LONGEST_DELAY) / 1000;
    }

    private void drop(SocketIO? socket)
    {
        if (socket != null)
            _loop.onWorker(socket.Dispose).forget();
    }
}
