namespace Velmora.Engine;

/// <summary>Knows when each picture was last seen, and lets go of those that nobody has seen for long.</summary>
internal sealed class Sightings(PageRack pages, PlacedPictures placed)
{
    private const int longUnseen = 600;
    private const int justSeen = 10;
    // The large ones are little more than the curtains that close between the scenes.
    private const long mostUnseen = 12L << 20, mostUnseenLarge = 7L << 20;

    /// <summary>How many drawings there were.</summary>
    internal long drawings { get; private set; }

    internal void beginDrawing() => drawings++;

    internal void see(PixelSource source) => source.lastSeen = drawings;

    /// <summary>What is brought ahead isn't let go of before its time has come.</summary>
    internal void expect(PixelSource source) => source.lastSeen = drawings + longUnseen;

    /// <summary>Whether nobody sees the picture in these moments.</summary>
    internal bool isUnseen(PixelSource source) => isUnseen(source, justSeen);

    /// <summary>Whether the drawing before this one had the picture.</summary>
    internal bool wasInLast(PixelSource source) => source.lastSeen == drawings - 1;

    /// <summary>Lets go of what is no longer wanted, and of what takes too much room for being unseen.</summary>
    internal void forgetOld()
    {
        for (var i = placed.count - 1; i >= 0; i--)
        {
            var source = placed[i];
            // Textures of labels and the like may be forgotten by all but this list.
            if (source.texture is { isDestroyed: true } || (source.texture != null || source.isLetGo) && isUnseen(source, longUnseen))
            {
                placed.releaseAt(i);
                source.texture?.makeReady();
            }
        }
        releaseLongestUnseen(ofLargeOnes: false, longUnseen / 4);
        releaseLongestUnseen(ofLargeOnes: true, longUnseen / 4);
        pages.closeEmpty();
    }

    /// <summary>Lets go of large pictures that nobody sees any more, instead of some seconds later.</summary>
    internal void forgetHidden() => releaseLongestUnseen(ofLargeOnes: true, justSeen);

    private bool isUnseen(PixelSource source, int forDrawings) => drawings - source.lastSeen > forDrawings;

    private bool isUnseen(PixelSource source, bool isLarge, int forDrawings) =>
        source.picture != null && isUnseen(source, forDrawings) && source.slot!.page.isShared != isLarge;

    private void releaseLongestUnseen(bool ofLargeOnes, int forDrawings)
    {
        var tooMany = ofLargeOnes ? -mostUnseenLarge : -mostUnseen;
        for (var i = 0; i < placed.count; i++)
            if (isUnseen(placed[i], ofLargeOnes, forDrawings))
                tooMany += placed[i].slot!.bytes;
        while (tooMany > 0)
        {
            PixelSource? longest = null;
            for (var i = 0; i < placed.count; i++)
                if (isUnseen(placed[i], ofLargeOnes, forDrawings) && !(placed[i].lastSeen >= longest?.lastSeen))
                    longest = placed[i];
            tooMany -= longest!.slot!.bytes;
            placed.release(longest);
        }
    }
}
