namespace Velmora.Game.Net.Transport;

/// <summary>Hands the messages that the game server sends of its own accord to listeners, by name.</summary>
public interface ICommandReceiver
{
    /// <summary>The listener gets the whole text of each message.</summary>
    void addListener(string commandName, Action<string> listener);

    void removeListener(string commandName, Action<string> listener);
}
