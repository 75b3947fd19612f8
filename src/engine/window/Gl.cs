using System.Numerics;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Velmora.Engine;

/// <summary>The few functions of the graphics driver that fill our own textures; all else is Skia's business.</summary>
internal sealed unsafe class Gl
{
    internal const uint rgba8 = 0x8058, texture2D = 0x0DE1;

    private const uint bgra = 0x80E1, rgba = 0x1908, unsignedByte = 0x1401, unpackBuffer = 0x88EC, unpackAlignment = 0x0CF5,
        unpackRowLength = 0x0CF2, renderer = 0x1F01;

    private readonly delegate* unmanaged<int, uint*, void> _genTextures = (delegate* unmanaged<int, uint*, void>)find("glGenTextures");
    private readonly delegate* unmanaged<int, uint*, void> _deleteTextures =
        (delegate* unmanaged<int, uint*, void>)find("glDeleteTextures");
    private readonly delegate* unmanaged<uint, uint, void> _bindTexture = (delegate* unmanaged<uint, uint, void>)find("glBindTexture");
    private readonly delegate* unmanaged<uint, uint, void> _bindBuffer = (delegate* unmanaged<uint, uint, void>)find("glBindBuffer");
    private readonly delegate* unmanaged<uint, int, void> _pixelStore = (delegate* unmanaged<uint, int, void>)find("glPixelStorei");
    private readonly delegate* unmanaged<uint, int, uint, int, int, void> _texStorage = SDL_GL_ExtensionSupported("GL_ARB_texture_storage")
        ? (delegate* unmanaged<uint, int, uint, int, int, void>)find("glTexStorage2D")
        : null;
    private readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> _texImage =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)find("glTexImage2D");
    private readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> _texSubImage =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)find("glTexSubImage2D");
    private readonly delegate* unmanaged<uint, uint, int, int, int, int, uint, uint, int, int, int, int, int, int, int, void> _copyImage =
        SDL_GL_ExtensionSupported("GL_ARB_copy_image")
            ? (delegate* unmanaged<uint, uint, int, int, int, int, uint, uint, int, int, int, int, int, int, int, void>)find("glCopyImageSubData")
            : null;
    private readonly delegate* unmanaged<uint, nint> _getString = (delegate* unmanaged<uint, nint>)find("glGetString");
    private readonly delegate* unmanaged<void> _finish = (delegate* unmanaged<void>)find("glFinish");
    private readonly delegate* unmanaged<uint> _resetStatus = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatus");

    /// <summary>Whether the driver says that everything on the GPU is gone.</summary>
    internal bool wasReset => _resetStatus != null && _resetStatus() != 0;

    /// <summary>Whether there is no real GPU behind the driver.</summary>
    internal bool drawsWithProcessor =>
        Marshal.PtrToStringUTF8(_getString(renderer))?.StartsWith("llvmpipe", StringComparison.Ordinal) == true;

    internal uint createTexture(int width, int height)
    {
        uint texture;
        _genTextures(1, &texture);
        _bindTexture(texture2D, texture);
        _bindBuffer(unpackBuffer, 0);
        var levels = BitOperations.Log2((uint)Math.Max(width, height)) + 1;
        // Told of one level after the other, some drivers make the whole texture anew each time.
        if (_texStorage != null)
            _texStorage(texture2D, levels, rgba8, width, height);
        else
            for (var level = 0; level < levels; level++)
                _texImage(texture2D, level, (int)rgba8, Math.Max(width >> level, 1), Math.Max(height >> level, 1), 0,
                    rgba, unsignedByte, null);
        return texture;
    }

    internal void write(uint texture, int level, int x, int y, int width, int height, nint pixels, int rowBytes)
    {
        _bindTexture(texture2D, texture);
        _bindBuffer(unpackBuffer, 0);
        _pixelStore(unpackAlignment, 4);
        _pixelStore(unpackRowLength, rowBytes / 4);
        _texSubImage(texture2D, level, x, y, width, height, SkiaSharp.SKImageInfo.PlatformColorType == SkiaSharp.SKColorType.Bgra8888
            ? bgra
            : rgba, unsignedByte, (void*)pixels);
        _pixelStore(unpackRowLength, 0);
    }

    /// <summary>Whether the driver copies from texture to texture.</summary>
    internal bool canCopy => _copyImage != null;

    internal void copy(uint from, int fromX, int fromY, uint to, int toX, int toY, int level, int width, int height) =>
        _copyImage(from, texture2D, level, fromX, fromY, 0, to, texture2D, level, toX, toY, 0, width, height, 1);

    /// <summary>Lets another graphics context have the texture that was made last.</summary>
    internal void handOver()
    {
        _bindTexture(texture2D, 0);
        _finish();
    }

    internal void deleteTexture(uint texture) => _deleteTextures(1, &texture);

    private static nint find(string name)
    {
        var function = SDL_GL_GetProcAddress(name);
        return function != 0 ? function : throw new NotSupportedException("The graphics driver lacks " + name);
    }
}
