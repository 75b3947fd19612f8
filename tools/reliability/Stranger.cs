using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Velmora.Game.Net.Transport;

namespace Velmora.Tools.Reliability;

/// <summary>Somebody who knows where a host listens, and not with what games sign.</summary>
public static class Stranger
{
    private static readonly HttpClient _web = new(WayOut.createHandler());

    /// <summary>Opens a line, says the same again and again, and leaves.</summary>
    public static async Task repeat(string address, byte[] packet, int times)
    {
        using var socket = new ClientWebSocket();
        socket.Options.Proxy = new WayOut();
        try
        {
            await socket.ConnectAsync(new Uri($"{address.Replace("http", "ws")}/socket.io/?EIO=4&transport=websocket&deviceId={Guid.NewGuid()}"), default);
            var reading = read(socket);
            for (var i = 0; i < times; i++)
                await socket.SendAsync(packet, WebSocketMessageType.Text, true, default);
            socket.Abort();
            await reading;
        }
        catch (WebSocketException)
        {
            // The host has had enough.
        }
    }

    /// <summary>Opens a line by hand, pours the same bytes into it again and again, and leaves.</summary>
    /// <param name="address">Where the host listens.</param>
    /// <param name="head">What comes first.</param>
    /// <param name="bytes">What comes then, each time.</param>
    /// <param name="times">How often.</param>
    public static async Task pour(string address, string head, byte[] bytes, int times)
    {
        var host = new Uri(address);
        using var line = new TcpClient();
        try
        {
            await line.ConnectAsync(host.Host, host.Port);
            var stream = line.GetStream();
            await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
            var reading = stream.CopyToAsync(Stream.Null);
            for (var i = 0; i < times; i++)
                await stream.WriteAsync(bytes);
            line.Client.Shutdown(SocketShutdown.Send);
            await reading;
        }
        catch (Exception error) when (error is IOException or SocketException)
        {
            // The host has had enough.
        }
    }

    /// <summary>What opens a web socket by hand.</summary>
    public static string askForSocket() =>
        $"GET /socket.io/?EIO=4&transport=websocket&deviceId={Guid.NewGuid()} HTTP/1.1\r\nHost: x\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n"
        + "Sec-WebSocket-Version: 13\r\nSec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\n\r\n";

    /// <summary>Sends a long text over HTTP.</summary>
    public static async Task post(string address, string text)
    {
        try
        {
            using var answer = await _web.PostAsync(address + "/createUser", new StringContent(text, Encoding.UTF8, "application/json"));
        }
        catch (HttpRequestException)
        {
            // The host has had enough.
        }
    }

    private static async Task read(ClientWebSocket socket)
    {
        var buffer = new byte[16 * 1024];
        try
        {
            while (socket.State == WebSocketState.Open)
                await socket.ReceiveAsync(buffer, default);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException)
        {
            // So ends a line.
        }
    }
}
