using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A texture that holds many pictures. The device that made it owns it.</summary>
internal abstract class Page : IDisposable
{
    private readonly DrawDevice _device;
    private SKImage? _image;
    private SKShader? _shader;
    private PageSpace? _space;

    protected Page(DrawDevice device, int width, int height)
    {
        _device = device;
        this.width = width;
        this.height = height;
        device.living++;
        device.pageBytes += bytes;
    }

    internal int width { get; }

    internal int height { get; }

    /// <summary>The places on a page that pictures share.</summary>
    internal PageSpace space => _space ??= new PageSpace(width, height);

    private long bytes => width * height * 4L * (_device.wantsSmallerCopies ? 4 : 3) / 3;

    /// <summary>Whether it is for many pictures, and not one large picture's own.</summary>
    internal bool isShared { get; set; }

    /// <summary>Where a white spot lies, for plain colours.</summary>
    internal SKPoint white { get; set; }

    internal bool isDisposed { get; private set; }

    /// <summary>Paints with the page's pixels; texture points are pixels of the page.</summary>
    internal SKShader shader => _shader ??= (_image = makeImage()).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);

    /// <summary>Pictures are drawn at all sizes; smaller copies keep them from glittering.</summary>
    protected virtual SKSamplingOptions sampling => new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Writes pixels of one level: 0 is full size, each next one half of the last.</summary>
    internal abstract void write(int level, int x, int y, SKPixmap pixels);

    /// <summary>Takes over what lies in a slot of another page of the device, with its smaller copies.</summary>
    internal virtual void copy(PageSlot from, int x, int y) => throw new NotSupportedException("Nothing can be moved onto such a page.");

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        forgetImage();
        disposePixels();
        _device.living--;
        _device.pageBytes -= bytes;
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
