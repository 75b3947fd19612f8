using System.Net;

namespace Velmora.Game.Net.Transport;

/// <summary>
/// The way to the network that the system names, such as a company's proxy. A server or a tunnel on this machine is reached
/// without it: from there, 127.0.0.1 is another one.
/// </summary>
public sealed class WayOut : IWebProxy
{
    /// <inheritdoc/>
    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }

    /// <summary>Requests over HTTP that go this way.</summary>
    public static HttpMessageHandler createHandler() => new SocketsHttpHandler { Proxy = new WayOut() };

    /// <inheritdoc/>
    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);

    /// <inheritdoc/>
    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
