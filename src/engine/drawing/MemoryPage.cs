using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A page in ordinary memory.</summary>
internal sealed class MemoryPage : Page
{
    private readonly SKBitmap _pixels;

    internal MemoryPage(DrawDevice device, int width, int height) : base(device, width, height)
    {
        _pixels = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        _pixels.Erase(SKColors.Transparent);
    }

    internal override void write(int level, int x, int y, SKPixmap pixels)
    {
        if (level > 0)
            return;
        // Smaller copies are remembered by image, so changed pixels need a new one.
        forgetImage();
        pixels.ReadPixels(pixels.Info, _pixels.GetAddress(x, y), _pixels.RowBytes, 0, 0);
    }

    internal override void copy(PageSlot from, int x, int y)
    {
        forgetImage();
        using var all = ((MemoryPage)from.page)._pixels.PeekPixels();
        all.ReadPixels(new SKImageInfo(from.width, from.height, _pixels.ColorType, _pixels.AlphaType), _pixels.GetAddress(x, y),
            _pixels.RowBytes, from.x, from.y);
    }

    protected override SKImage makeImage()
    {
        using var pixels = _pixels.PeekPixels();
        return SKImage.FromPixels(pixels);
    }

    protected override void disposePixels() => _pixels.Dispose();
}
