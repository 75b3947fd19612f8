namespace Velmora.Game.Ui.Binding;

/// <summary>Listens to the event that a value holds, and to the next one when it is replaced.</summary>
internal sealed class EventSubscription(Action act) : IDisposable
{
    private SceneEvent? _event;

    /// <inheritdoc/>
    public void Dispose() => _event?.remove(act);

    internal void take(object? value)
    {
        if (value is not SceneEvent next || next == _event)
            return;
        _event?.remove(act);
        _event = next;
        next.add(act);
    }
}
