using Velmora.Engine;

namespace Velmora.Game.Net.Transport;

/// <summary>Makes the connections of the running game: over the network, unless a server in its own process was plugged in.</summary>
public static class SocketClients
{
    private static readonly Shared<Func<string, ISocketClient>> _create = new(() => uri => new SocketIoClient(uri));

    public static Func<string, ISocketClient> create
    {
        get => _create.value;
        set => _create.value = value;
    }
}
