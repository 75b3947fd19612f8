using System.Collections.Concurrent;
using SDL;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>
/// Makes empty textures on a thread of its own. A driver that draws with the processor clears each new one byte by byte,
/// which takes 30 to 50 ms for one of the screen's size; filling it afterwards takes a tenth of that.
/// </summary>
internal sealed unsafe class TextureMaker : IDisposable
{
    private readonly BlockingCollection<(int width, int height, TaskCompletionSource<uint> made)> _orders = [];
    private readonly TaskCompletionSource<bool> _hasStarted = new();
    private readonly SDL_Window* _unseen;
    private readonly SDL_GLContextState* _context;
    private readonly Gl _gl;
    private readonly Thread _thread;

    private TextureMaker(SDL_Window* unseen, SDL_GLContextState* context, Gl gl)
    {
        _unseen = unseen;
        _context = context;
        _gl = gl;
        _thread = new Thread(work) { IsBackground = true, Name = nameof(TextureMaker) };
        _thread.Start();
    }

    /// <summary>One for the current graphics context; null where the driver needs none or allows none.</summary>
    internal static TextureMaker? tryStart(Gl gl)
    {
        if (!gl.drawsWithProcessor)
            return null;
        // A graphics context wants a window to be current in.
        var unseen = SDL_CreateWindow("", 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (unseen == null)
            return null;
        var window = SDL_GL_GetCurrentWindow();
        var main = SDL_GL_GetCurrentContext();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        var context = SDL_GL_CreateContext(unseen);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        SDL_GL_MakeCurrent(window, main);
        if (context == null)
        {
            SDL_DestroyWindow(unseen);
            return null;
        }
        var maker = new TextureMaker(unseen, context, gl);
        // Waited for, so that two threads never talk to the display at once.
        if (maker._hasStarted.Task.Result)
            return maker;
        maker.Dispose();
        return null;
    }

    internal Task<uint> make(int width, int height)
    {
        var made = new TaskCompletionSource<uint>(TaskCreationOptions.RunContinuationsAsynchronously);
        _orders.Add((width, height, made));
        return made.Task;
    }

    public void Dispose()
    {
        _orders.CompleteAdding();
        _thread.Join();
        _orders.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_unseen);
    }

    private void work()
    {
        var isCurrent = SDL_GL_MakeCurrent(_unseen, _context);
        _hasStarted.SetResult(isCurrent);
        if (!isCurrent)
            return;
        foreach (var (width, height, made) in _orders.GetConsumingEnumerable())
        {
            var texture = _gl.createTexture(width, height);
            _gl.handOver();
            made.SetResult(texture);
        }
        SDL_GL_MakeCurrent(null, null);
    }
}
