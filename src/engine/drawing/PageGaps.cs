namespace Velmora.Engine;

/// <summary>
/// Pictures come and go, and leave pages behind on which few are left. The emptiest page moves in with the others, as soon as these
/// have more room than it needs.
/// </summary>
internal sealed class PageGaps(PageRack pages, PlacedPictures placed)
{
    /// <summary>Empties at most one page.</summary>
    internal void close()
    {
        if (findEmptiest() is not { } emptiest)
            return;
        for (var i = 0; i < placed.count; i++)
            if (placed[i] is { slot: { } slot } source && slot.page == emptiest)
                foreach (var page in pages.shared)
                    if (page != emptiest && page.space.tryTake(slot.width, slot.height, out var x, out var y))
                    {
                        page.copy(slot, x, y);
                        slot.leave();
                        source.slot = slot.moved(page, x, y);
                        break;
                    }
        pages.closeEmpty();
    }

    private Page? findEmptiest()
    {
        Page? emptiest = null;
        var free = 0;
        foreach (var page in pages.shared)
        {
            free += page.space.area - page.space.takenArea;
            if (page != pages.first && (emptiest == null || page.space.takenArea < emptiest.space.takenArea))
                emptiest = page;
        }
        return emptiest != null && free - emptiest.space.area >= emptiest.space.takenArea / 2 ? emptiest : null;
    }
}
