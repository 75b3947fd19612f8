using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A texture that holds many pictures. The device that made it owns it.</summary>
internal abstract class Page : IDisposable
{
    private readonly DrawDevice _device;
    private SKImage? _image;
    private SKShader? _shader;

    protected Page(DrawDevice device, int width, int height)
    {
        _device = device;
        this.width = width;
        this.height = height;
        space = new PageSpace(width, height);
        device.living++;
    }

    internal int width { get; }

    internal int height { get; }

    internal PageSpace space { get; }

    /// <summary>Where a white spot lies, for plain colours.</summary>
    internal SKPoint white { get; set; }

    internal bool isDisposed { get; private set; }

    /// <summary>Paints with the page's pixels; texture points are pixels of the page.</summary>
    internal SKShader shader => _shader ??= (_image = makeImage()).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);

    /// <summary>Pictures are drawn at all sizes; smaller copies keep them from glittering.</summary>
    protected virtual SKSamplingOptions sampling => new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Writes pixels of one level: 0 is full size, each next one half of the last.</summary>
    internal abstract void write(int level, int x, int y, SKPixmap pixels);

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        forgetImage();
        disposePixels();
        _device.living--;
    }

    protected void forgetImage()
    {
        _shader?.Dispose();
        _image?.Dispose();
        _shader = null;
        _image = null;
    }

    protected abstract SKImage makeImage();

    protected abstract void disposePixels();
}
