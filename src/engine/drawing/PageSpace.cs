namespace Velmora.Engine;

/// <summary>Gives out rectangles of a page and takes them back. Rectangles of like height share a shelf.</summary>
internal sealed class PageSpace
{
    // All places are multiples of this, so that the half-size copies of neighbours don't mix.
    private const int grain = 4;

    private sealed class Shelf(int y, int height)
    {
        internal readonly int y = y;
        internal readonly int height = height;
        internal readonly List<(int x, int width)> free = [];
    }

    private readonly int _width;
    private readonly int _height;
    private readonly List<Shelf> _shelves = [];

    internal PageSpace(int width, int height)
    {
        _width = width;
        _height = height;
    }

    /// <summary>How many rectangles are given out.</summary>
    internal int count { get; private set; }

    internal bool tryTake(int width, int height, out int x, out int y)
    {
        width = roundUp(width);
        height = roundUp(height);
        var shelf = best(width, height, height + height / 4 + grain) ?? addShelf(width, height) ?? best(width, height, int.MaxValue);
        x = y = 0;
        if (shelf == null)
            return false;
        var at = shelf.free.FindIndex(s => s.width >= width);
        var (freeX, freeWidth) = shelf.free[at];
        if (freeWidth == width)
            shelf.free.RemoveAt(at);
        else
            shelf.free[at] = (freeX + width, freeWidth - width);
        x = freeX;
        y = shelf.y;
        count++;
        return true;
    }

    internal void giveBack(int x, int y, int width)
    {
        count--;
        width = roundUp(width);
        var shelf = _shelves.Find(s => s.y == y)!;
        var at = shelf.free.FindIndex(s => s.x > x);
        if (at < 0)
            at = shelf.free.Count;
        shelf.free.Insert(at, (x, width));
        join(shelf.free, at);
        join(shelf.free, at - 1);
        while (_shelves.Count > 0 && _shelves[^1].free is [var only] && only.width == _width)
            _shelves.RemoveAt(_shelves.Count - 1);
    }

    private Shelf? best(int width, int height, int highest)
    {
        Shelf? best = null;
        foreach (var shelf in _shelves)
            if (shelf.height >= height && shelf.height <= highest && shelf.height < (best?.height ?? int.MaxValue)
                && shelf.free.Exists(s => s.width >= width))
                best = shelf;
        return best;
    }

    private Shelf? addShelf(int width, int height)
    {
        var y = _shelves.Count == 0 ? 0 : _shelves[^1].y + _shelves[^1].height;
        if (y + height > _height || width > _width)
            return null;
        var shelf = new Shelf(y, height);
        shelf.free.Add((0, _width));
        _shelves.Add(shelf);
        return shelf;
    }

    private static void join(List<(int x, int width)> free, int at)
    {
        if (at < 0 || at + 1 >= free.Count || free[at].x + free[at].width != free[at + 1].x)
            return;
        free[at] = (free[at].x, free[at].width + free[at + 1].width);
        free.RemoveAt(at + 1);
    }

    private static int roundUp(int size) => (size + grain - 1) / grain * grain;
}
