using Velmora.Game.Net.Transport;

namespace Velmora.Spare.Net;

/// <summary>Passes every call on to several handlers, in their order.</summary>
public class MultipleResponseHandler(IReadOnlyList<IResponseHandler> handlers) : IResponseHandler
{
    private readonly IReadOnlyList<IResponseHandler> _handlers = handlers;

    public virtual void registerHandler(string commandName, Action<string> handler) =>
        each(inner => inner.registerHandler(commandName, handler));

    public virtual void handleResponse(string commandName, string text) =>
        each(inner => inner.handleResponse(commandName, text));

    public virtual void handleError(string commandName, string error) =>
        each(inner => inner.handleError(commandName, error));

    public virtual void registerErrorHandler(string commandName, Action<string> errorHandler) =>
        each(inner => inner.registerErrorHandler(commandName, errorHandler));

    public virtual void unregisterAllHandlers() => each(inner => inner.unregisterAllHandlers());

    private void each(Action<IResponseHandler> action)
    {
        foreach (var handler in _handlers)
            action(handler);
    }
}
