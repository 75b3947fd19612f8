namespace Velmora.Game.Net.Transport;

/// <summary>
/// A Socket.IO connection that reconnects by itself. What it raises comes on the main thread and never inside a call to it.
/// </summary>
public interface ISocketClient
{
    event Action? onConnected;

    /// <summary>Raised before each attempt to connect again.</summary>
    event Action? onReconnecting;

    event Action? onDisconnected;

    /// <summary>Raised for each event of the server: its name and its text.</summary>
    event Action<string, string>? onReceived;

    /// <summary>Starts connecting. The query is read anew at every attempt.</summary>
    void connect(IReadOnlyDictionary<string, string> query);

    void emit(string eventName, string body);

    /// <summary>Closes the connection for good.</summary>
    void disconnect();
}
