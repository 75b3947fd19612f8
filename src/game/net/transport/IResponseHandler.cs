namespace Velmora.Game.Net.Transport;

/// <summary>Where the replies of a feature's commands go, by command name.</summary>
public interface IResponseHandler
{
    void registerHandler(string commandName, Action<string> handler);

    /// <summary>Takes a reply, whatever its status says.</summary>
    void handleResponse(string commandName, string text);

    /// <summary>Takes the reason why a command got no usable reply.</summary>
    void handleError(string commandName, string error);

    void registerErrorHandler(string commandName, Action<string> errorHandler);

    void unregisterAllHandlers();
}
