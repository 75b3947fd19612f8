namespace Velmora.Engine;

/// <summary>Has workers read pictures, and keeps them until they are put onto pages.</summary>
internal sealed class PictureQueue(DrawDevice device, PageRack pages)
{
    // So that a picture that somebody waits for needn't stand behind a hundred others.
    private const int mostReaders = 4;

    private readonly List<PixelSource> _wanted = [];
    private readonly List<(PixelSource source, FramedPicture pixels)> _arrived = [];
    private int _reading;
    private bool _isClosed;

    internal bool hasArrived => _arrived.Count > 0;

    /// <summary>Has a picture read. Those that somebody waits for come first.</summary>
    internal void add(PixelSource source)
    {
        source.isLoading = true;
        _wanted.Add(source);
        readNext();
    }

    /// <summary>Takes back a picture, unless a worker has begun with it.</summary>
    internal void takeBack(PixelSource source)
    {
        if (source.isLoading && _wanted.Remove(source))
            source.isLoading = source.isAwaited = false;
    }

    /// <summary>Hands over a picture that has been read, the most urgent one first.</summary>
    internal (PixelSource source, FramedPicture pixels) takeArrived()
    {
        var taken = takeFirst(_arrived, static x => x.source.isAwaited);
        taken.source.isLoading = taken.source.isAwaited = false;
        return taken;
    }

    /// <summary>Lets go of what has been read, since it is wanted at another scale.</summary>
    internal void forgetArrived()
    {
        foreach (var (source, pixels) in _arrived)
        {
            source.isLoading = false;
            pixels.Dispose();
        }
        _arrived.Clear();
    }

    /// <summary>Reads nothing more. What workers are at is let go of when it comes.</summary>
    internal void close()
    {
        _isClosed = true;
        foreach (var source in _wanted)
            source.isLoading = false;
        _wanted.Clear();
        forgetArrived();
    }

    private void readNext()
    {
        while (_reading < mostReaders && _wanted.Count > 0)
            read(takeFirst(_wanted, static x => x.isAwaited));
    }

    private async void read(PixelSource source)
    {
        _reading++;
        var scale = pages.scale;
        var reader = source.reader ?? Sprites.shelf.reader;
        var smaller = device.wantsSmallerCopies;
        var pixels = await World.current.loop.onWorker(() => FramedPicture.read(reader, source.picture!, scale, smaller));
        if (pixels != null && !_isClosed && scale == pages.scale && pages.needsOwnPage(pixels.width, pixels.height))
        {
            await device.reservePage(pixels.width, pixels.height);
            // The window has changed its size meanwhile.
            if (!_isClosed && scale != pages.scale)
                device.forgetReserved(pixels.width, pixels.height);
        }
        _reading--;
        readNext();
        if (pixels != null && !_isClosed && scale == pages.scale)
        {
            _arrived.Add((source, pixels));
            return;
        }
        source.isLoading = false;
        source.isBroken = pixels == null;
        pixels?.Dispose();
    }

    private static T takeFirst<T>(List<T> waiting, Predicate<T> isAwaited)
    {
        var at = Math.Max(waiting.FindIndex(isAwaited), 0);
        var taken = waiting[at];
        waiting.RemoveAt(at);
        return taken;
    }
}
