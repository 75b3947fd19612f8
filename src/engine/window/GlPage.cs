using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A page on the GPU.</summary>
internal sealed class GlPage : Page
{
    private readonly GlDevice _device;
    private readonly uint _texture;
    private readonly GRBackendTexture _wrapped;

    internal GlPage(GlDevice device, int width, int height) : base(device, width, height)
    {
        _device = device;
        _texture = device.gl.createTexture(width, height);
        // Memory of the GPU begins with whatever was in it.
        using var clear = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        clear.Erase(SKColors.Transparent);
        using (var pixels = clear.PeekPixels())
            write(0, 0, pixels);
        _wrapped = new GRBackendTexture(width, height, true, new GRGlTextureInfo(Gl.texture2D, _texture, Gl.rgba8));
    }

    internal override void write(int x, int y, SKPixmap pixels)
    {
        _device.gl.write(_texture, x, y, pixels.Width, pixels.Height, pixels.GetPixels(), pixels.RowBytes);
        _device.changed(this);
    }

    internal void makeSmallerCopies() => _device.gl.makeSmallerCopies(_texture);

    protected override SKImage makeImage() =>
        SKImage.FromTexture(_device.context, _wrapped, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul)
        ?? throw new InvalidOperationException("The GPU refuses a page of pictures.");

    protected override void disposePixels()
    {
        _wrapped.Dispose();
        _device.forget(this);
        if (!_device.isLost)
            _device.gl.deleteTexture(_texture);
    }
}
