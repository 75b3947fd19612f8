using Velmora.Game.Core.Device;
using Velmora.Game.Core.Json;
using Velmora.Game.Net.Transport;

namespace Velmora.Tests.Game.Content.Updates;

/// <summary>Takes commands, keeps their text, and answers when the test says so.</summary>
public sealed class FakeServer : ICommandSender, ICommandReceiver, IDeviceIdentifierProvider
{
    private readonly Dictionary<string, List<Action<string>>> _listeners = [];
    private readonly Queue<(string name, IResponseHandler handler)> _waiting = [];

    /// <summary>The texts of all commands so far.</summary>
    public readonly List<string> sent = [];

    /// <summary>Answers at once, by command name and text.</summary>
    public Func<string, string, string?>? answer;

    public void sendCommand(BaseServerCommand command, IResponseHandler responseHandler)
    {
        command.prepareToSend();
        var name = command.getCommandName();
        sent.Add(JsonMapper.write(command));
        if (answer?.Invoke(name, sent[^1]) is { } text)
            responseHandler.handleResponse(name, text);
        else
            _waiting.Enqueue((name, responseHandler));
    }

    public void reply(string text)
    {
        var (name, handler) = _waiting.Dequeue();
        handler.handleResponse(name, text);
    }

    public void fail(string error)
    {
        var (name, handler) = _waiting.Dequeue();
        handler.handleError(name, error);
    }

    public void push(string name)
    {
        foreach (var listener in _listeners.GetValueOrDefault(name)?.ToArray() ?? [])
            listener("{}");
    }

    public void addListener(string commandName, Action<string> listener)
    {
        if (!_listeners.TryGetValue(commandName, out var listeners))
            _listeners[commandName] = listeners = [];
        listeners.Add(listener);
    }

    public void removeListener(string commandName, Action<string> listener) => _listeners[commandName].Remove(listener);

    public string getDeviceId() => "device";
}
