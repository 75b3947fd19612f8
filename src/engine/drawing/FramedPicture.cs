using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Pixels ready for a page: with a border around them and, where wanted, copies of
/// half the size, a quarter and so on. Made on any thread.
/// </summary>
internal sealed unsafe class FramedPicture : IDisposable
{
    /// <summary>Clear pixels on each side, or the edge's own again for pictures that meet their neighbours.</summary>
    internal const int border = 2;

    private readonly List<SKBitmap> _levels = [];

    internal FramedPicture(SKBitmap pixels, SKRectI used, bool repeatsEdge, bool withSmallerCopies)
    {
        this.repeatsEdge = repeatsEdge;
        this.used = used.Width > 0 && used.Height > 0 ? used : new SKRectI(0, 0, pixels.Width, pixels.Height);
        size = new Vector2(pixels.Width, pixels.Height);
        if (pixels.ColorType == SKImageInfo.PlatformColorType && pixels.AlphaType != SKAlphaType.Unpremul)
            _levels.Add(frame(pixels));
        else
            using (var converted = convert(pixels))
                _levels.Add(frame(converted));
        while (withSmallerCopies && (_levels[^1].Width > 1 || _levels[^1].Height > 1))
            _levels.Add(halve(_levels[^1]));
    }

    internal int width => _levels[0].Width;

    internal int height => _levels[0].Height;

    internal bool repeatsEdge { get; }

    /// <summary>The part of the picture that is kept, in its pixels.</summary>
    internal SKRectI used { get; }

    /// <summary>The whole picture's size in pixels.</summary>
    internal Vector2 size { get; }

    internal long bytes => _levels[0].ByteCount;

    internal void writeTo(Page page, int x, int y)
    {
        for (var level = 0; level < _levels.Count; level++)
            using (var pixels = _levels[level].PeekPixels())
                page.write(level, x >> level, y >> level, pixels);
    }

    public void Dispose()
    {
        foreach (var level in _levels)
            level.Dispose();
    }

    private SKBitmap frame(SKBitmap pixels)
    {
        var framed = create(used.Width + 2 * border, used.Height + 2 * border);
        for (var y = 0; y < framed.Height; y++)
        {
            var row = new Span<uint>((void*)framed.GetAddress(0, y), framed.Width);
            var isBorder = y < border || y >= framed.Height - border;
            if (isBorder && !repeatsEdge)
            {
                row.Clear();
                continue;
            }
            var from = Math.Clamp(y - border, 0, used.Height - 1) + used.Top;
            var source = new ReadOnlySpan<uint>((void*)pixels.GetAddress(used.Left, from), used.Width);
            source.CopyTo(row[border..]);
            row[..border].Fill(repeatsEdge ? source[0] : 0);
            row[^border..].Fill(repeatsEdge ? source[^1] : 0);
        }
        return framed;
    }

    private static SKBitmap halve(SKBitmap from)
    {
        var half = create((from.Width + 1) / 2, (from.Height + 1) / 2);
        for (var y = 0; y < half.Height; y++)
        {
            var upper = new ReadOnlySpan<uint>((void*)from.GetAddress(0, y * 2), from.Width);
            var lower = new ReadOnlySpan<uint>((void*)from.GetAddress(0, Math.Min(y * 2 + 1, from.Height - 1)), from.Width);
            var row = new Span<uint>((void*)half.GetAddress(0, y), half.Width);
            for (var x = 0; x < row.Length; x++)
            {
                var right = Math.Min(x * 2 + 1, from.Width - 1);
                row[x] = average(upper[x * 2], upper[right], lower[x * 2], lower[right]);
            }
        }
        return half;
    }

    // Two of the four parts are summed at once, each with room for the carry.
    private static uint average(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00FF00FF, round = 0x00020002;
        var low = (a & even) + (b & even) + (c & even) + (d & even) + round;
        var high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + round;
        return low >> 2 & even | (high >> 2 & even) << 8;
    }

    private static SKBitmap convert(SKBitmap pixels)
    {
        var converted = create(pixels.Width, pixels.Height);
        using var source = pixels.PeekPixels();
        source.ReadPixels(converted.Info, converted.GetPixels(), converted.RowBytes, 0, 0);
        return converted;
    }

    private static SKBitmap create(int width, int height) =>
        new(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
}
