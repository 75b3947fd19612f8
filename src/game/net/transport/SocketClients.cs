namespace Velmora.Game.Net.Transport;

/// <summary>Makes the connections of the running game: over the network, unless a server in its own process was plugged in.</summary>
public static class SocketClients
{
    /// <summary>What the analytics' connection says of itself in its query, under the key "channel".</summary>
    public const string TRACKING_CHANNEL = "tracking";

    /// <summary>The key under which a game says that it can be told of news from the player's other devices.</summary>
    public const string HEARS_OF_NEWS = "hearsOfNews";

    private static readonly Shared<Func<string, ISocketClient>> _create = new(() => uri => new SocketIoClient(uri));
    private static readonly Shared<Func<string, ISocketClient?>> _createForTracking =
        new(() => uri => uri.Length == 0 ? null : new SocketIoClient(uri));

    public static Func<string, ISocketClient> create
    {
        get => _create.value;
        set => _create.value = value;
    }

    /// <summary>Makes the line to the server of the analytics; null where there is none.</summary>
    public static Func<string, ISocketClient?> createForTracking
    {
        get => _createForTracking.value;
        set => _createForTracking.value = value;
    }
}
