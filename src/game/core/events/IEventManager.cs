namespace Velmora.Game.Core.Events;

/// <summary>
/// Carries named messages between parts that hold no reference to each other. Messages without argument, messages with
/// one argument and questions that listeners answer are kept apart, so one name can serve all three.
/// </summary>
public interface IEventManager
{
    void addListener(string name, Action listener);

    void removeListener(string name, Action listener);

    /// <summary>Calls every listener now, in the order they were added.</summary>
    void invoke(string name);

    /// <summary>Calls one listener a frame, from the next frame on, so that a heavy message spreads its work.</summary>
    void invokeOneInFrame(string name);

    void addListener(string name, Action<object?> listener);

    void removeListener(string name, Action<object?> listener);

    void invoke(string name, object? param);

    void addListener(string name, Func<object?> listener);

    void removeListener(string name, Func<object?> listener);

    /// <summary>Asks every listener and returns the answer of the one added last, or null when there is none.</summary>
    object? getValue(string name);
}
