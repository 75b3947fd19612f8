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

    /// <summary>Knows whether the screen stands still.</summary>
    public MotionWatch motion { get; } = new();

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
        motion.beginDrawing();
        var order = DrawOrder.current;
        order.build();
        foreach (var camera in order.cameras)
            _cameras.draw(camera, order, canvas, camera.pixelRect, Screen.height);
        motion.endDrawing();
    }

    /// <summary>Draws what one camera sees over a whole picture.</summary>
    internal void drawInto(Camera camera, Texture target) => paint(target, canvas =>
    {
        canvas.Clear(SKColors.Transparent);
        var order = DrawOrder.current;
        order.build();
        _cameras.draw(camera, order, canvas, new Rect(0, 0, target.width, target.height), target.height);
    });

    /// <summary>Draws a picture over the whole of another.</summary>
    internal void copy(Texture from, Texture target, Material? material) => paint(target, canvas =>
    {
        canvas.Clear(SKColors.Transparent);
        _painter.matrix = new Matrix3x2(1, 0, 0, -1, 0, target.height);
        _painter.alpha = 1;
        _painter.material = material;
        _painter.blendMode = material?.blendMode ?? BlendMode.Normal;
        _painter.draw(new Sprite(from), new Rect(0, 0, target.width, target.height), Color.white);
        _painter.flush();
    });

    /// <summary>The whole screen as a picture.</summary>
    internal Texture takeScreenshot()
    {
        var target = new Texture(Screen.width, Screen.height, "Screenshot");
        paint(target, canvas =>
        {
            canvas.Clear(SKColors.Black);
            drawWorld(canvas);
        });
        _pictures.release(target);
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
        _painter = new Painter(_pictures, _shaders, motion);
        _cameras = new CameraPainter(_painter);
    }

    private void begin(SKCanvas canvas)
    {
        _pictures.beginDrawing();
        _shaders.beginDrawing();
        _painter.begin(canvas);
    }

    private void paint(Texture target, Action<SKCanvas> draw)
    {
        var waits = _pictures.waits;
        // A picture that is kept must not lack what a worker is still reading.
        _pictures.waits = true;
        try
        {
            var page = _pictures.targetFor(target);
            begin(page.canvas);
            draw(page.canvas);
            var loop = World.current.loop;
            target.markChanged();
            target.source.version = target.version;
            target.fetchLater(pixels => loop.Send(_ => page.read(pixels), null));
        }
        finally
        {
            _pictures.waits = waits;
        }
    }
}
