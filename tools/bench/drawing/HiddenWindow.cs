using SDL;
using Velmora.Engine;
using static SDL.SDL3;

namespace Velmora.Bench.Drawing;

/// <summary>The way to the GPU for what is measured without being seen.</summary>
internal static unsafe class HiddenWindow
{
    /// <summary>Null without a display or a GPU.</summary>
    internal static GlPresenter? open()
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            return null;
        var window = SDL_CreateWindow("bench", Screen.width, Screen.height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        try
        {
            return window == null ? null : new GlPresenter(window);
        }
        catch (NotSupportedException)
        {
            return null;
        }
    }
}
