using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// A page of its own for a picture that is drawn while the game runs, such as what a
/// camera sees. It stays on the GPU until somebody asks for its pixels.
/// </summary>
internal sealed class TargetPage : Page
{
    private readonly SKSurface _surface;

    internal TargetPage(DrawDevice device, int width, int height) : base(device, width, height) =>
        _surface = device.createSurface(width, height);

    /// <summary>To draw into; the page shows what was drawn from its next use on.</summary>
    internal SKCanvas canvas
    {
        get
        {
            forgetImage();
            return _surface.Canvas;
        }
    }

    internal void read(SKBitmap pixels) => _surface.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);

    internal override void write(int level, int x, int y, SKPixmap pixels) =>
        throw new NotSupportedException("Such a page is drawn into, not written.");

    // Smaller copies would have to be made anew after each drawing.
    protected override SKSamplingOptions sampling => new(SKFilterMode.Linear);

    protected override SKImage makeImage() => _surface.Snapshot();

    protected override void disposePixels() => _surface.Dispose();
}
