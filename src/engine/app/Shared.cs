namespace Velmora.Engine;

/// <summary>
/// One value for each running game: the only way to reach something without a reference. Keep it in a static readonly field.
/// </summary>
public sealed class Shared<T>
{
    private readonly int _slot = SharedSlots.take();
    private readonly Func<T>? _create;

    /// <summary>
    /// Makes a key; the value is made by <paramref name="create"/> when a running game
    /// first asks for it, else it starts as the type's default.
    /// </summary>
    public Shared(Func<T>? create = null) => _create = create;

    /// <summary>The value in the game that runs on this thread.</summary>
    public T value
    {
        get
        {
            var holder = World.current.sharedHolder<T>(_slot);
            if (!holder.isSet)
            {
                holder.isSet = true;
                if (_create != null)
                    holder.value = _create();
            }
            return holder.value;
        }
        set
        {
            var holder = World.current.sharedHolder<T>(_slot);
            holder.isSet = true;
            holder.value = value;
        }
    }

    /// <summary>Back to the start: the next read makes the value anew.</summary>
    public void reset()
    {
        var holder = World.current.sharedHolder<T>(_slot);
        holder.isSet = false;
        holder.value = default!;
    }
}

internal interface ISharedHolder : IDisposable
{
    /// <summary>Lets go of a component that is destroyed, since all that its scene was made of hangs on it.</summary>
    void forgetDestroyed();
}

internal sealed class SharedHolder<T> : ISharedHolder
{
    internal bool isSet;
    internal T value = default!;

    public void forgetDestroyed()
    {
        if (value is Component { isDestroyed: true })
            value = default!;
    }

    public void Dispose()
    {
        // A task that still runs refuses to be disposed, and none needs to be.
        if (value is not Task)
            (value as IDisposable)?.Dispose();
    }
}

internal static class SharedSlots
{
    [Memo] private static int _taken;

    internal static int take() => Interlocked.Increment(ref _taken) - 1;
}
