namespace Velmora.Engine;

/// <summary>All pictures that lie on pages.</summary>
internal sealed class PlacedPictures(DrawDevice device)
{
    private readonly List<PixelSource> _all = [];
    private int _looks;

    internal int count => _all.Count;

    /// <summary>Their bytes, without what is free on the pages.</summary>
    internal long bytes { get; private set; }

    internal PixelSource this[int at] => _all[at];

    /// <summary>Takes note of the place of a picture that had none.</summary>
    internal void add(PixelSource source, PageSlot slot)
    {
        source.slot = slot;
        markChanged(slot);
        bytes += slot.bytes;
        _all.Add(source);
    }

    /// <summary>Has whatever shows the picture drawn again.</summary>
    internal void markChanged(PageSlot slot) => slot.look = ++_looks;

    /// <summary>Takes a picture off its page, if it lies on one.</summary>
    internal void release(PixelSource source)
    {
        if (source.slot != null)
            releaseAt(_all.IndexOf(source));
    }

    /// <summary>Takes a picture off its page. The last one takes its number, so that whoever goes through all begins there.</summary>
    internal void releaseAt(int at)
    {
        var source = _all[at];
        var slot = source.slot!;
        _all[at] = _all[^1];
        _all.RemoveAt(_all.Count - 1);
        source.slot = null;
        bytes -= slot.bytes;
        if (slot.page is TargetPage && source.texture is { isDestroyed: false } drawn)
        {
            // What was drawn exists nowhere else.
            if (device.isLost)
                drawn.fetchLater(null);
            else
                _ = drawn.pixels;
        }
        slot.leave();
    }
}
