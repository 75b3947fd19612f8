namespace Velmora.Engine;

/// <summary>The part of an event that scene files fill: calls of public methods.</summary>
public abstract class WiredEvent
{
    private List<WiredCall>? _wires;

    /// <summary>Whether a scene file wired it to anything.</summary>
    public bool hasWires => _wires is { Count: > 0 };

    internal abstract Type? valueType { get; }

    internal IReadOnlyList<WiredCall> wires => _wires ?? (IReadOnlyList<WiredCall>)[];

    internal void wire(WiredCall call) => (_wires ??= []).Add(call);

    internal void unwire() => _wires = null;

    private protected void callWires(object? value)
    {
        if (_wires == null)
            return;
        foreach (var call in _wires)
            call.run(value);
    }
}
