using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Draws straight into the window with the GPU.</summary>
internal sealed unsafe class GlPresenter : IPresenter
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GlDevice _device;
    private SKSurface? _surface;
    private (int width, int height) _size;

    internal GlPresenter(SDL_Window* window)
    {
        _window = window;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, 1);
        _context = SDL_GL_CreateContext(window);
        if (_context == null)
        {
            // Not every driver can tell that it has lost everything.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, 0);
            _context = SDL_GL_CreateContext(window);
        }
        if (_context == null)
            throw new NotSupportedException("No graphics context: " + SDL_GetError());
        try
        {
            keepsPace = SDL_GL_SetSwapInterval(1);
            _device = new GlDevice();
        }
        catch
        {
            SDL_GL_DestroyContext(_context);
            throw;
        }
    }

    public DrawDevice device => _device;

    public bool keepsPace { get; }

    public void draw(Drawing drawing, ViewArea area, int windowWidth, int windowHeight)
    {
        var canvas = surface(windowWidth, windowHeight).Canvas;
        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(area.left, area.top);
        drawing.drawWorld(canvas);
        canvas.Restore();
    }

    public void show()
    {
        _device.flush();
        SDL_GL_SwapWindow(_window);
        _device.check();
    }

    // The device itself belongs to the drawing.
    public void Dispose()
    {
        _surface?.Dispose();
        SDL_GL_DestroyContext(_context);
    }

    internal void forgetSurface()
    {
        _surface?.Dispose();
        _surface = null;
    }

    private SKSurface surface(int width, int height)
    {
        if (_surface != null && _size == (width, height))
            return _surface;
        forgetSurface();
        _size = (width, height);
        using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Gl.rgba8));
        return _surface = SKSurface.Create(_device.context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The GPU refuses a window of {width} x {height}.");
    }
}
