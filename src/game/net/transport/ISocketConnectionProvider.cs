namespace Velmora.Game.Net.Transport;

/// <summary>One connection to a server, as its users see it.</summary>
public interface ISocketConnectionProvider
{
    event Action onConnected;

    event Action onDisconnected;

    event Action onReconnecting;

    bool isConnectionOpen { get; }

    /// <summary>Whether the game itself has closed it, as it does when it ends.</summary>
    bool isClosedForGood => false;

    void removeListener(string eventName, Action<string> listener);

    void addListener(string eventName, Action<string> listener);

    void emit(string eventName, string body);

    /// <summary>Closes the connection for the rest of the provider's life.</summary>
    void disconnectSocket();
}
