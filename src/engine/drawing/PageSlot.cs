using System.Numerics;

namespace Velmora.Engine;

/// <summary>A picture's place on a page.</summary>
internal sealed class PageSlot
{
    internal required Page page { get; init; }

    /// <summary>The rectangle taken from the page, border included.</summary>
    internal required int x { get; init; }
    internal required int y { get; init; }
    internal required int width { get; init; }

    /// <summary>Where the whole picture's upper left corner would lie if its transparent margins were there too.</summary>
    internal required Vector2 origin { get; init; }

    /// <summary>The whole picture's size in pixels of the page.</summary>
    internal required Vector2 size { get; init; }

    /// <summary>The part of the picture that lies on the page: 0 to 1, y up.</summary>
    internal required Rect visible { get; init; }

    /// <summary>Whether clear pixels surround it, so that its edges may be drawn softly.</summary>
    internal required bool hasSoftEdge { get; init; }

    /// <summary>Left, top, right and bottom of what may be read on the page: the picture with one clear pixel around it.</summary>
    internal float[] shown =>
    [
        origin.X + visible.x * size.X - 1,
        origin.Y + (1 - visible.y - visible.height) * size.Y - 1,
        origin.X + (visible.x + visible.width) * size.X + 1,
        origin.Y + (1 - visible.y) * size.Y + 1,
    ];

    internal required long bytes { get; init; }
}
