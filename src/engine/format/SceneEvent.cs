namespace Velmora.Engine;

/// <summary>
/// Something that happens to a component, such as a click. Scene files wire it to public
/// methods, code adds listeners; copies take over the wires only.
/// </summary>
public sealed class SceneEvent : WiredEvent
{
    private Action? _listeners;

    /// <summary>Whether code listens.</summary>
    public bool isHeard => _listeners != null;

    /// <summary>Adds a listener.</summary>
    public void add(Action listener) => _listeners += listener;

    /// <summary>Takes a listener off; harmless when it isn't there.</summary>
    public void remove(Action listener) => _listeners -= listener;

    /// <summary>Takes off all listeners that code has added.</summary>
    public void removeAll() => _listeners = null;

    /// <summary>Calls the wired methods, then the listeners.</summary>
    public void invoke()
    {
        callWires(null);
        _listeners?.Invoke();
    }

    internal override Type? valueType => null;
}

/// <summary>Something that happens to a component and brings a value along, such as a toggle's new state.</summary>
public sealed class SceneEvent<T> : WiredEvent
{
    private Action<T>? _listeners;

    /// <summary>Adds a listener.</summary>
    public void add(Action<T> listener) => _listeners += listener;

    /// <summary>Takes a listener off; harmless when it isn't there.</summary>
    public void remove(Action<T> listener) => _listeners -= listener;

    /// <summary>Takes off all listeners that code has added.</summary>
    public void removeAll() => _listeners = null;

    /// <summary>Calls the wired methods, then the listeners.</summary>
    public void invoke(T value)
    {
        if (hasWires)
            callWires(value);
        _listeners?.Invoke(value);
    }

    internal override Type? valueType => typeof(T);
}
