namespace Velmora.Game.Net.Transport;

/// <summary>
/// Every request over HTTP goes through here, so that a game without a network can answer its own server's addresses.
/// </summary>
public static class Web
{
    /// <summary>Room that is made for a body on the word of its header.</summary>
    private const int MOST_BYTES_AHEAD = 64 << 20;

    private const int PART_BYTES = 32 << 10;

    private static readonly Shared<HttpMessageHandler> _handler = new(WayOut.createHandler);

    /// <summary>Who carries the requests out.</summary>
    public static HttpMessageHandler handler
    {
        get => _handler.value;
        set => _handler.value = value;
    }

    /// <summary>Fetches a file or a text.</summary>
    public static Task<WebReply> get(string address, TimeSpan? timeout = null, WebProgress? progress = null) =>
        send(() => new HttpRequestMessage(HttpMethod.Get, address), timeout ?? TimeSpan.FromMinutes(5), progress);

    /// <summary>Sends a request; failures of any kind come back in the reply.</summary>
    public static Task<WebReply> send(Func<HttpRequestMessage> createRequest, TimeSpan timeout, WebProgress? progress = null)
    {
        var transport = handler;
        return World.current.loop.onWorker(() => sendNow(transport, createRequest, timeout, progress));
    }

    private static WebReply sendNow(HttpMessageHandler transport, Func<HttpRequestMessage> createRequest, TimeSpan timeout,
        WebProgress? progress)
    {
        using var client = new HttpClient(transport, disposeHandler: false) { Timeout = timeout };
        try
        {
            using var request = createRequest();
            // Left to itself the client would gather the body first, in pooled buffers of megabytes that each worker then keeps.
            using var patience = new CancellationTokenSource(timeout);
            using var response = client.Send(request, HttpCompletionOption.ResponseHeadersRead);
            using var body = makeRoom(response.Content.Headers.ContentLength ?? 0);
            receive(response.Content, body, progress, patience.Token).GetAwaiter().GetResult();
            var status = (int)response.StatusCode;
            return new WebReply(status, response.Content.Headers.ContentType?.ToString(),
                body.Length == body.Capacity ? body.GetBuffer() : body.ToArray(),
                status < 400 ? null : $"HTTP/1.1 {status} {response.ReasonPhrase}");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException
            or UriFormatException or InvalidOperationException or NotSupportedException)
        {
            return new WebReply(0, null, [], error.Message);
        }
    }

    private static MemoryStream makeRoom(long length)
    {
        if (length is 0 or > MOST_BYTES_AHEAD)
            return new MemoryStream();
        // Packages have megabytes, and nothing but the body is ever read of them.
        var room = new MemoryStream(GC.AllocateUninitializedArray<byte>((int)length), 0, (int)length, true, true);
        room.SetLength(0);
        return room;
    }

    private static async Task receive(HttpContent content, MemoryStream body, WebProgress? progress, CancellationToken patience)
    {
        await using var source = await content.ReadAsStreamAsync(patience);
        var part = new byte[PART_BYTES];
        while (await source.ReadAsync(part, patience) is > 0 and var count)
        {
            body.Write(part, 0, count);
            progress?.set(body.Length, content.Headers.ContentLength);
        }
    }
}
