/*
 * Routes each reply or error to the one callback registered under its command name, and runs it
 * before returning. Replies and errors have separate tables, so a command may have either callback
 * without the other. The first registration of a name stays until unregisterAllHandlers empties
 * both tables; a later one is logged and ignored.
 */
namespace Velmora.Game.Net.Transport;

/// <inheritdoc cref="IResponseHandler"/>
public class ResponseHandler : IResponseHandler
{
    private readonly Dictionary<string, Action<string>> _handlers = [];
    private readonly Dictionary<string, Action<string>> _errorHandlers = [];

    public virtual void registerHandler(string commandName, Action<string> handler)
    {
        if (!_handlers.TryAdd(commandName, handler))
            Log.error($"[ResponceHandler] handler for command [{commandName}] has already registered");
    }

    public virtual void handleResponse(string commandName, string text)
    {
        if (_handlers.TryGetValue(commandName, out var handler))
            handler(text);
        else
            Log.error($"[ResponceHandler] Unknown command name : {commandName}");
    }

    /// <summary>
    /// An error that nobody registered for is dropped without a log entry, unlike an unknown reply.
    /// </summary>
    public virtual void handleError(string commandName, string error) =>
        _errorHandlers.GetValueOrDefault(commandName)?.Invoke(error);

    public virtual void registerErrorHandler(string commandName, Action<string> errorHandler)
    {
        if (!_errorHandlers.TryAdd(commandName, errorHandler))
            Log.error($"[ResponceHandler] error handler for command [{commandName}] has already registered");
    }

    public virtual void unregisterAllHandlers()
    {
        _handlers.Clear();
        _errorHandlers.Clear();
    }
}
