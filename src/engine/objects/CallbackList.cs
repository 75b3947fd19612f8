/*
 * Holds components in an array in which each remembers its own slot, so that adding and removing
 * need no search. A slot of -1 means not listed. Removing leaves a null gap, which run skips and
 * close squeezes out after a pass.
 */
namespace Velmora.Engine;

/// <summary>
/// The components that get one kind of per-frame callback, in the order in which they came on; safe to change while it runs.
/// </summary>
internal sealed class CallbackList
{
    private readonly int _kind;
    private readonly Action<Component> _callback;
    private Component?[] _items = new Component?[16];
    private int _count;
    private int _gaps;
    private bool _isRunning;

    internal CallbackList(int kind, Action<Component> callback)
    {
        _kind = kind;
        _callback = callback;
    }

    internal void add(Component component)
    {
        if (component._callbackSlots[_kind] >= 0)
            return;
        if (_count == _items.Length)
            Array.Resize(ref _items, _count * 2);
        component._callbackSlots[_kind] = _count;
        _items[_count++] = component;
    }

    internal void remove(Component component)
    {
        var slot = component._callbackSlots[_kind];
        if (slot < 0)
            return;
        component._callbackSlots[_kind] = -1;
        _items[slot] = null;
        _gaps++;
    }

    internal void run()
    {
        _isRunning = true;
        // What a callback adds stands behind this count and is first called in the next run.
        var count = _count;
        for (var i = 0; i < count; i++)
            if (_items[i] is { } component)
                Lifecycle.guard(component, _callback);
        _isRunning = false;
        // With 10 slots the sixth gap triggers closing, with 100 the seventeenth.
        if (_gaps > 16 || _gaps > _count / 2)
            close();
    }

    private void close()
    {
        if (_isRunning)
            return;
        var kept = 0;
        for (var i = 0; i < _count; i++)
        {
            if (_items[i] is not { } component)
                continue;
            component._callbackSlots[_kind] = kept;
            _items[kept++] = component;
        }
        // The tail still refers to components that moved forward; left there, it would keep them
        // in memory after their removal.
        Array.Clear(_items, kept, _count - kept);
        _count = kept;
        _gaps = 0;
    }
}
