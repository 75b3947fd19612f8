/*
 * Hands vertex spans to Skia's native library in three steps: copy them into a vertices object,
 * draw that, release it.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Draws vertices straight from reused arrays; the wrapper wants a new array of the exact length for each call.</summary>
internal static unsafe partial class SkiaNative
{
    private const string library = "libSkiaSharp";
    /// <summary>
    /// Each three indices make one triangle.
    /// </summary>
    private const int triangles = 0;

    [LibraryImport(library)]
    private static partial nint sk_vertices_make_copy(
        int mode, int vertexCount, SKPoint* positions, SKPoint* texturePoints, uint* colors, int indexCount, ushort* indices);

    [LibraryImport(library)]
    private static partial void sk_vertices_unref(nint vertices);

    [LibraryImport(library)]
    private static partial void sk_canvas_draw_vertices(nint canvas, nint vertices, int blendMode, nint paint);

    /// <summary>
    /// The count of places is used for texture points and colours as well, so those spans must be
    /// at least as long.
    /// </summary>
    internal static void drawTriangles(SKCanvas canvas, ReadOnlySpan<SKPoint> places, ReadOnlySpan<SKPoint> texturePoints,
        ReadOnlySpan<uint> colors, ReadOnlySpan<ushort> indices, SKPaint paint)
    {
        fixed (SKPoint* p = places)
        fixed (SKPoint* t = texturePoints)
        fixed (uint* c = colors)
        fixed (ushort* i = indices)
        {
            // The spans need to stay pinned only while they are copied.
            var vertices = sk_vertices_make_copy(triangles, places.Length, p, t, c, indices.Length, i);
            // Modulate multiplies the vertex colours with the paint's shader.
            sk_canvas_draw_vertices(canvas.Handle, vertices, (int)SKBlendMode.Modulate, paint.Handle);
            // Gives up the reference from the copy; without this each call would leak native
            // memory.
            sk_vertices_unref(vertices);
        }
    }
}
