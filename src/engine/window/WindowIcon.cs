using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>Gives a window its icon. The picture is read on a worker, since nobody waits for it.</summary>
internal static class WindowIcon
{
    private const int size = 128;

    internal static async Task show(nint window, World world, string path)
    {
        if (Sprites.load(path)?.info is not { } picture || Sprites.shelf.reader is not { } reader)
            return;
        using var icon = await world.loop.onWorker(() =>
        {
            using var pixels = reader.read(picture, 1);
            if (pixels == null)
                return null;
            // The window wants one order of colours, while pictures have that of their system.
            var scaled = new SKBitmap(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul));
            pixels.ScalePixels(scaled, new SKSamplingOptions(SKCubicResampler.Mitchell));
            return scaled;
        });
        if (icon != null && !world.isQuitRequested)
            set(window, icon);
    }

    private static unsafe void set(nint window, SKBitmap icon)
    {
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888,
            icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon((SDL_Window*)window, surface);
        SDL_DestroySurface(surface);
    }
}
