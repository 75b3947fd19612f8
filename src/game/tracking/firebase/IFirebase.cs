namespace Velmora.Game.Tracking.Firebase;

/// <summary>What the game asks of Firebase: its analytics and its cloud messages. A desktop has none, and registers none.</summary>
public interface IFirebase
{
    /// <summary>Raised with the sender of each message that arrives while the game runs.</summary>
    event Action<string> messageReceived;

    Task<DependencyStatus> checkAndFixDependenciesAsync();

    /// <param name="name">The event's name.</param>
    /// <param name="parameters">Each value is a long, a double or a text.</param>
    void logEvent(string name, IReadOnlyList<(string name, object? value)> parameters);

    void setUserId(string userId);

    /// <summary>The token under which this device gets messages.</summary>
    Task<string> getTokenAsync();
}
