using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Tools.Reliability;

/// <summary>What a host sees of a game: a socket over which requests come. Thousands of them fit on a machine.</summary>
public sealed class Player : IDisposable
{
    public const string SALT = "aTrial0fMany1Players4One";

    private readonly ClientWebSocket _socket = new();
    private readonly SemaphoreSlim _sending = new(1);
    private readonly ConcurrentDictionary<string, TaskCompletionSource<JToken>> _asked = [];

    private Player() => _socket.Options.Proxy = new WayOut();

    /// <summary>A message that answers nothing, by its name.</summary>
    public event Action<string>? heard;

    public static async Task<Player> connect(string address, string deviceId)
    {
        var player = new Player();
        await player._socket.ConnectAsync(new Uri($"{address}/socket.io/?EIO=4&transport=websocket&deviceId={deviceId}"), default);
        await player.send("40");
        player.listen().forget();
        return player;
    }

    /// <summary>The data of a reply. A refusal is an error.</summary>
    public async Task<JToken> ask(string command, JObject? members = null)
    {
        var (id, t) = (Guid.NewGuid().ToString(), (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        var request = new JObject
        {
            ["data"] = members ?? [], ["s"] = ClientServerUtils.sign(t, SALT), ["t"] = t, ["c"] = command, ["u"] = id,
        };
        var answer = _asked[id] = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        await send("42" + JsonMapper.write(new JArray(SocketCommandSender.CommandEvent, JsonMapper.write(request))));
        return await answer.Task;
    }

    /// <summary>Sends a command for somebody who doesn't mind a refusal. Says whether it was none.</summary>
    public async Task<bool> tryAsk(string command, JObject? members = null)
    {
        try
        {
            await ask(command, members);
            return true;
        }
        catch (Exception error) when (error is InvalidOperationException or WebSocketException)
        {
            return false;
        }
    }

    public void Dispose() => _socket.Dispose();

    private async Task send(string text)
    {
        await _sending.WaitAsync();
        await _socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);
        _sending.Release();
    }

    private async Task listen()
    {
        try
        {
            await takeAll();
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            foreach (var answer in _asked.Values)
                answer.TrySetException(error);
        }
    }

    private async Task takeAll()
    {
        var message = new MemoryStream();
        var buffer = new byte[4096];
        while (_socket.State == WebSocketState.Open)
        {
            var part = await _socket.ReceiveAsync(buffer.AsMemory(), default);
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage)
                continue;
            await take(Encoding.UTF8.GetString(message.GetBuffer(), 0, (int)message.Length));
            message.SetLength(0);
        }
    }

    private async Task take(string text)
    {
        if (text == "2")
            await send("3");
        if (!text.StartsWith("42") || JsonMapper.parse((string)((JArray)JsonMapper.parse(text[2..]))[1]!) is not JObject reply)
            return;
        if (!_asked.TryRemove((string)reply["u"]!, out var answer))
        {
            heard?.Invoke((string)reply["c"]!);
            return;
        }
        if ((int)reply["status_code"]! == 0)
            answer.SetResult(reply["data"] ?? new JObject());
        else
            answer.SetException(new InvalidOperationException($"{reply["c"]} was refused with {reply["status_code"]}"));
    }
}
