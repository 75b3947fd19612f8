using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws the running game, on the GPU or into memory: the same code, the same picture.</summary>
public sealed class Drawing : IDisposable
{
    // Above this many pixels for a world unit the pictures of double size look better.
    private const float sharpUntil = 130;

    private static readonly Shared<Drawing> _current = new(static () => new Drawing());

    private DrawDevice _device = null!;
    private PictureStore _pictures = null!;
    private MaterialShaders _shaders = null!;
    private Painter _painter = null!;
    private CameraPainter _cameras = null!;

    private Drawing() => start(new MemoryDevice());

    /// <summary>The drawing of the running game.</summary>
    public static Drawing current => _current.value;

    /// <summary>Whether pictures that can't be read are marked in a loud colour: for developers.</summary>
    public bool showsFaults { get => _painter.showsFaults; set => _painter.showsFaults = value; }

    /// <summary>How many batches and quads the last drawing took.</summary>
    public (int batches, int quads) lastCost => (_painter.batches, _painter.quads);

    /// <summary>How many pages of pictures and other native objects it holds; none are left once it is disposed.</summary>
    public int nativeObjects => _device.living;

    /// <summary>Makes every native object anew, as after the loss of the GPU.</summary>
    public void restart()
    {
        // A window replaces its own device before it draws the next time.
        if (!_device.lose())
            useDevice(new MemoryDevice());
    }

    internal List<RecordedBatch>? recording { get => _painter.recording; set => _painter.recording = value; }

    internal DrawDevice device => _device;

    internal PictureStore pictures => _pictures;

    /// <summary>Goes on with another device; pictures find their way to it by themselves.</summary>
    internal void useDevice(DrawDevice device)
    {
        var (waits, faults) = (_pictures.waits, showsFaults);
        Dispose();
        start(device);
        _pictures.waits = waits;
        showsFaults = faults;
    }

    /// <summary>Draws what all cameras see, as the world stands, onto a canvas of the screen's size.</summary>
    public void drawWorld(SKCanvas canvas)
    {
        _pictures.setScale(Screen.height / 10f > sharpUntil ? 2 : 1);
        begin(canvas);
        var order = DrawOrder.current;
        order.build();
        foreach (var camera in order.cameras)
            _cameras.draw(camera, order, canvas, camera.pixelRect, Screen.height);
    }

    /// <summary>Draws what one camera sees over a whole picture.</summary>
    internal void drawInto(Camera camera, Texture target)
    {
        using var surface = _device.createSurface(target.width, target.height);
        surface.Canvas.Clear(SKColors.Transparent);
        complete(() =>
        {
            begin(surface.Canvas);
            var order = DrawOrder.current;
            order.build();
            _cameras.draw(camera, order, surface.Canvas, new Rect(0, 0, target.width, target.height), target.height);
        });
        read(surface, target);
    }

    /// <summary>The whole screen as a picture.</summary>
    internal Texture takeScreenshot()
    {
        var target = new Texture(Screen.width, Screen.height, "Screenshot");
        using var surface = _device.createSurface(target.width, target.height);
        surface.Canvas.Clear(SKColors.Black);
        complete(() => drawWorld(surface.Canvas));
        read(surface, target);
        return target;
    }

    /// <summary>Lets go of every native object.</summary>
    public void Dispose()
    {
        _painter.dispose();
        _shaders.Dispose();
        _pictures.Dispose();
        _device.Dispose();
    }

    private void start(DrawDevice device)
    {
        _device = device;
        _pictures = new PictureStore(device);
        _shaders = new MaterialShaders();
        _painter = new Painter(_pictures, _shaders);
        _cameras = new CameraPainter(_painter);
    }

    private void begin(SKCanvas canvas)
    {
        _pictures.beginDrawing();
        _shaders.beginDrawing();
        _painter.begin(canvas);
    }

    // A picture that is kept must not lack what a worker is still reading.
    private void complete(Action draw)
    {
        var waits = _pictures.waits;
        _pictures.waits = true;
        try
        {
            draw();
        }
        finally
        {
            _pictures.waits = waits;
        }
    }

    private static void read(SKSurface surface, Texture target)
    {
        surface.Flush();
        var pixels = target.pixels;
        surface.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        target.markChanged();
    }
}
