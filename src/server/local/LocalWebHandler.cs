using System.Net;
using System.Text;
using Velmora.Game.Net.Transport;

namespace Velmora.Server.Local;

/// <summary>Answers the requests that a game sends over HTTP to the server in its own process; others go on to the network.</summary>
public sealed class LocalWebHandler(GameServer server) : DelegatingHandler(WayOut.createHandler())
{
    /// <summary>The address under which the game reaches this server.</summary>
    public const string ADDRESS = "http://velmora.localhost";

    private static readonly Uri _address = new(ADDRESS);

    protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancellationToken) =>
        request.RequestUri?.Host == _address.Host ? answer(request) : base.Send(request, cancellationToken);

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
        request.RequestUri?.Host == _address.Host
            ? Task.FromResult(answer(request))
            : base.SendAsync(request, cancellationToken);

    private HttpResponseMessage answer(HttpRequestMessage request)
    {
        var path = request.RequestUri!.AbsolutePath.Trim('/');
        if (request.Method == HttpMethod.Get)
            return server.files.find(path) is { } file
                ? new HttpResponseMessage { Content = new StreamContent(File.OpenRead(file)) }
                : new HttpResponseMessage(HttpStatusCode.NotFound);

        using var body = new StreamReader(request.Content?.ReadAsStream() ?? Stream.Null, Encoding.UTF8);
        return server.answerWeb(path, body.ReadToEnd()) is { } reply
            ? new HttpResponseMessage { Content = new StringContent(reply, Encoding.UTF8, "application/json") }
            : new HttpResponseMessage(HttpStatusCode.Forbidden);
    }
}
