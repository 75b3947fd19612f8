using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A page on the GPU.</summary>
internal sealed class GlPage : Page
{
    private readonly GlDevice _device;
    private readonly uint _texture;
    private readonly GRBackendTexture _wrapped;

    internal GlPage(GlDevice device, uint texture, int width, int height) : base(device, width, height)
    {
        _device = device;
        _texture = texture;
        _wrapped = new GRBackendTexture(width, height, true, new GRGlTextureInfo(Gl.texture2D, _texture, Gl.rgba8));
    }

    internal override void write(int level, int x, int y, SKPixmap pixels)
    {
        // The smallest copies of a picture at the page's edge can reach a pixel beyond it.
        var width = Math.Min(pixels.Width, Math.Max(this.width >> level, 1) - x);
        var height = Math.Min(pixels.Height, Math.Max(this.height >> level, 1) - y);
        if (width <= 0 || height <= 0)
            return;
        _device.gl.write(_texture, level, x, y, width, height, pixels.GetPixels(), pixels.RowBytes);
        _device.context.ResetContext(GRGlBackendState.TextureBinding | GRGlBackendState.PixelStore | GRGlBackendState.Misc);
    }

    internal override void copy(PageSlot from, int x, int y)
    {
        var source = (GlPage)from.page;
        for (var level = 0; from.width >> level > 0 || from.height >> level > 0; level++)
        {
            // As with what is written, the smallest copies can reach a pixel beyond the page.
            var (fromX, fromY, toX, toY) = (from.x >> level, from.y >> level, x >> level, y >> level);
            var width = Math.Min(halve(from.width, level), Math.Max(this.width >> level, 1) - Math.Max(fromX, toX));
            var height = Math.Min(halve(from.height, level), Math.Max(this.height >> level, 1) - Math.Max(fromY, toY));
            if (width > 0 && height > 0)
                _device.gl.copy(source._texture, fromX, fromY, _texture, toX, toY, level, width, height);
        }
    }

    private static int halve(int size, int times) => size + (1 << times) - 1 >> times;

    protected override SKImage makeImage() =>
        SKImage.FromTexture(_device.context, _wrapped, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul)
        ?? throw new InvalidOperationException("The GPU refuses a page of pictures.");

    protected override void disposePixels()
    {
        _wrapped.Dispose();
        if (!_device.isLost)
            _device.delete(_texture, width, height);
    }
}
