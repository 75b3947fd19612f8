using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Finds room for pictures: small ones share pages, and a large one gets its own.</summary>
internal sealed class PageRack(DrawDevice device) : IDisposable
{
    // A driver without a GPU keeps every page in the game's own memory, also what is free on it.
    private const int pageSize = 1024;
    private const int largeArea = 320 * 320;

    private readonly List<Page> _shared = [];
    private Page? _first;
    private Task? _nextPage;

    /// <summary>1, or 2 for large screens. A page of the old scale keeps what it holds.</summary>
    internal int scale
    {
        get;
        set
        {
            field = value;
            device.forgetReserved();
            _nextPage = null;
        }
    } = 1;

    /// <summary>The pages that pictures share.</summary>
    internal IReadOnlyList<Page> shared => _shared;

    /// <summary>A page with a white spot, which stays.</summary>
    internal Page first => _first ??= addPage();

    private int pageSide => pageSize * scale;

    /// <summary>Whether a picture can share a page.</summary>
    internal static bool isSmall(PictureInfo picture) => picture.width * picture.height <= largeArea;

    internal bool needsOwnPage(int width, int height) =>
        width * height > largeArea * scale * scale || Math.Max(width, height) > pageSide / 2;

    /// <summary>Has another page made for when the others are full. Answers whether it is there.</summary>
    internal bool hasSpare()
    {
        _nextPage ??= device.reservePage(pageSide, pageSide);
        return _nextPage.IsCompleted;
    }

    /// <summary>Writes a picture onto a page.</summary>
    /// <param name="framed">Its pixels.</param>
    /// <param name="builtScale">The scale of a built picture; 0 for others.</param>
    internal PageSlot place(FramedPicture framed, int builtScale)
    {
        var page = findRoom(framed.width, framed.height, out var x, out var y);
        framed.writeTo(page, x, y);
        var (used, size) = (framed.used, framed.size);
        return new PageSlot
        {
            page = page,
            x = x,
            y = y,
            width = framed.width,
            height = framed.height,
            origin = new Vector2(x + FramedPicture.border - used.Left, y + FramedPicture.border - used.Top),
            size = size,
            visible = new Rect(used.Left / size.X, 1 - used.Bottom / size.Y, used.Width / size.X, used.Height / size.Y),
            hasSoftEdge = !framed.repeatsEdge,
            bytes = framed.bytes,
            scale = builtScale,
        };
    }

    /// <summary>Lets go of pages on which nothing is left.</summary>
    internal void closeEmpty()
    {
        for (var i = _shared.Count - 1; i > 0; i--)
            if (_shared[i].space.count == 1)
            {
                _shared[i].Dispose();
                _shared.RemoveAt(i);
            }
    }

    public void Dispose()
    {
        foreach (var page in _shared)
            page.Dispose();
    }

    private Page findRoom(int width, int height, out int x, out int y)
    {
        if (needsOwnPage(width, height))
        {
            x = y = 0;
            return device.createPage(width, height);
        }
        _ = first;
        foreach (var page in _shared)
            if (page.space.tryTake(width, height, out x, out y))
                return page;
        var added = addPage();
        added.space.tryTake(width, height, out x, out y);
        return added;
    }

    private Page addPage()
    {
        var page = device.createPage(pageSide, pageSide);
        if (_nextPage is { IsCompleted: true })
            _nextPage = null;
        using var white = new SKBitmap(new SKImageInfo(16, 16, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        white.Erase(SKColors.White);
        using var framed = new FramedPicture(white, true, device.wantsSmallerCopies);
        page.space.tryTake(framed.width, framed.height, out var x, out var y);
        framed.writeTo(page, x, y);
        page.white = new SKPoint(x + 8, y + 8);
        page.isShared = true;
        _shared.Add(page);
        return page;
    }
}
