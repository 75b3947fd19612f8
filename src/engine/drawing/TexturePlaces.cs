using System.Numerics;

namespace Velmora.Engine;

/// <summary>Brings textures onto pages: what was made while the game runs, and what is drawn only then.</summary>
internal sealed class TexturePlaces(DrawDevice device, PageRack pages, PlacedPictures placed)
{
    private bool _isClosed;

    /// <summary>Where a texture lies, with its present pixels.</summary>
    internal PageSlot? find(Texture texture)
    {
        if (texture.isDestroyed)
            return null;
        var source = texture.source;
        if (source.slot is { page.isDisposed: false } slot && source.version == texture.version)
            return slot;
        source.version = texture.version;
        using var framed = texture.frame(device.wantsSmallerCopies);
        if (source.slot is { page.isDisposed: false } same && same.page is not TargetPage && same.size == framed.size)
        {
            framed.writeTo(same.page, same.x, same.y);
            placed.markChanged(same);
            return same;
        }
        placed.release(source);
        placed.add(source, pages.place(framed, builtScale: 0));
        return source.slot;
    }

    /// <summary>Puts a texture onto its page before it is drawn, and has that page made without holding up a frame.</summary>
    internal async Task bring(Texture texture)
    {
        var (width, height) = (texture.width + 2 * FramedPicture.border, texture.height + 2 * FramedPicture.border);
        if (texture.source.slot != null || !pages.needsOwnPage(width, height))
            return;
        await device.reservePage(width, height);
        if (_isClosed)
            return;
        if (texture.isDestroyed)
            device.forgetReserved(width, height);
        else
            find(texture);
    }

    /// <summary>The page for drawing into a texture.</summary>
    internal TargetPage targetFor(Texture texture)
    {
        var source = texture.source;
        if (source.slot is { page: TargetPage { isDisposed: false } known } slot)
        {
            placed.markChanged(slot);
            return known;
        }
        placed.release(source);
        var page = new TargetPage(device, texture.width, texture.height);
        placed.add(source, new PageSlot
        {
            page = page,
            x = 0,
            y = 0,
            width = texture.width,
            height = texture.height,
            origin = Vector2.Zero,
            size = new Vector2(texture.width, texture.height),
            visible = new Rect(0, 0, 1, 1),
            hasSoftEdge = false,
            bytes = texture.width * texture.height * 4,
        });
        return page;
    }

    /// <summary>Brings nothing more.</summary>
    internal void close() => _isClosed = true;
}
