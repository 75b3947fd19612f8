/*
 * Keeps listeners by message name and calls them directly when a message is made up. send runs
 * them before it returns, in the order in which they were added, and does nothing for a name that
 * has none. chatMessageReceived and sendFCDUpdated only build a text and pass it to send.
 */
using Velmora.Game.Core.Json;
using Velmora.Game.Core.Time;

namespace Velmora.Game.Net.Transport;

/// <summary>Has no socket: a tester makes up the server's messages.</summary>
public class DebugSocketCommandReceiver : ICommandReceiver
{
    private readonly Dictionary<string, List<Action<string>>> _listeners = [];

    public virtual void addListener(string commandName, Action<string> listener)
    {
        if (!_listeners.TryGetValue(commandName, out var listeners))
            _listeners[commandName] = listeners = [];
        listeners.Add(listener);
    }

    public virtual void removeListener(string commandName, Action<string> listener) =>
        _listeners.GetValueOrDefault(commandName)?.Remove(listener);

    /// <summary>Delivers a message as if the server had sent it.</summary>
    public void send(string commandName, string text)
    {
        // The copy lets a listener add or remove listeners during delivery, which would otherwise
        // break the loop; one removed midway still gets this message.
        foreach (var listener in _listeners.GetValueOrDefault(commandName)?.ToArray() ?? [])
            listener(text);
    }

    public void chatMessageReceived() => send("chatMessageReceived", JsonMapper.write(new
    {
        data = new { message = new { ts = TimeUtils.getPacificTimeBasedOnLocalTime(), name = "Bot", text = "Hello!!!", avatarId = 1 } },
    }));

    public void sendFCDUpdated() => send("fcdUpdated", """{"s":null,"c":null,"u":null,"ts":0}""");
}
