/*
 * Keeps three tables from name to combined delegate, one for each kind of listener, and the
 * overloads choose the table by the listener's type. Adding and removing replace the stored
 * delegate, because delegates are immutable. A call already under way therefore goes on with the
 * list it started with. Messages run their listeners at once, except the spread form, which hands
 * them to a frame routine.
 */
namespace Velmora.Game.Core.Events;

/// <inheritdoc cref="IEventManager"/>
/// <param name="tryStartRoutine">
/// Starts a frame routine on the running session; false when there is none or it is being destroyed.
/// </param>
public class EventManager(Func<IEnumerator<Wait>, bool> tryStartRoutine) : IEventManager
{
    private readonly Dictionary<string, Action?> _simpleEvents = [];
    private readonly Dictionary<string, Action<object?>?> _singleArgumentEvents = [];
    private readonly Dictionary<string, Func<object?>?> _returnValues = [];

    /// <summary>
    /// An unknown name yields null, and null + listener is just the listener. Adding the same one
    /// twice makes it run twice.
    /// </summary>
    public void addListener(string name, Action listener) =>
        _simpleEvents[name] = _simpleEvents.GetValueOrDefault(name) + listener;

    public void removeListener(string name, Action listener)
    {
        // Subtraction takes away the last matching entry only. When none is left, null stays under
        // the name, which is why the calls check for it.
        if (_simpleEvents.TryGetValue(name, out var listeners))
            _simpleEvents[name] = listeners - listener;
    }

    public void invoke(string name) => _simpleEvents.GetValueOrDefault(name)?.Invoke();

    public void invokeOneInFrame(string name)
    {
        if (_simpleEvents.GetValueOrDefault(name) is not { } listeners)
            return;
        // Without a session to carry the routine, all listeners run now, in this frame, rather
        // than being lost.
        if (!tryStartRoutine(callOneInFrame(listeners)))
            listeners();
    }

    public void addListener(string name, Action<object?> listener) =>
        _singleArgumentEvents[name] = _singleArgumentEvents.GetValueOrDefault(name) + listener;

    public void removeListener(string name, Action<object?> listener)
    {
        if (_singleArgumentEvents.TryGetValue(name, out var listeners))
            _singleArgumentEvents[name] = listeners - listener;
    }

    public void invoke(string name, object? param) => _singleArgumentEvents.GetValueOrDefault(name)?.Invoke(param);

    public void addListener(string name, Func<object?> listener) =>
        _returnValues[name] = _returnValues.GetValueOrDefault(name) + listener;

    public void removeListener(string name, Func<object?> listener)
    {
        if (_returnValues.TryGetValue(name, out var listeners))
            _returnValues[name] = listeners - listener;
    }

    public object? getValue(string name) => _returnValues.GetValueOrDefault(name)?.Invoke();

    private static IEnumerator<Wait> callOneInFrame(Action listeners)
    {
        // The first step of a routine runs inside the call that starts it; listeners are due from the next frame on.
        yield return Wait.frame;
        // Works on the list as it was at the call: of two listeners the second runs a frame after
        // the first, even if it was removed in between.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            listener();
            yield return Wait.frame;
        }
    }
}
