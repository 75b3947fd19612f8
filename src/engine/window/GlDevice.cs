using SkiaSharp;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Draws on the GPU. Its window's graphics context must be current whenever it is used.</summary>
internal sealed class GlDevice : DrawDevice
{
    private readonly GRGlInterface _functions;
    private bool _wasReset;

    internal GlDevice()
    {
        gl = new Gl();
        // Asked for EGL functions on X11, the driver answers with ones that crash.
        _functions = GRGlInterface.Create(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name))
            ?? throw new NotSupportedException("The graphics driver is too old.");
        context = GRContext.CreateGl(_functions) ?? throw new NotSupportedException("Skia can't use the graphics driver.");
        context.SetResourceCacheLimit(48 << 20);
        living++;
    }

    internal Gl gl { get; }

    internal GRContext context { get; }

    internal override bool isLost => _wasReset || context.IsAbandoned;

    internal override bool lose() => _wasReset = true;

    internal override bool wantsSmallerCopies => true;

    internal override Page createPage(int width, int height) => new GlPage(this, width, height);

    internal override SKSurface createSurface(int width, int height) =>
        SKSurface.Create(context, true, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul))
        ?? throw new InvalidOperationException($"The GPU refuses a picture of {width} x {height}.");

    /// <summary>Asks the driver whether the GPU has lost everything.</summary>
    internal void check() => _wasReset |= gl.wasReset;

    internal override void flush() => context.Flush();

    public override void Dispose()
    {
        if (isLost)
            context.AbandonContext(false);
        context.Dispose();
        _functions.Dispose();
        living--;
    }
}
