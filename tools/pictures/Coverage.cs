using System.Runtime.InteropServices;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Pictures;

/// <summary>Where a drawn picture shows something.</summary>
internal static class Coverage
{
    private const int mostFields = 64;

    /// <summary>The margins that are transparent at scale 1 as well as at scale 2; none for an empty picture.</summary>
    internal static Insets margins(SKBitmap single, SKBitmap twice)
    {
        var a = margins(single);
        var b = margins(twice);
        return new Insets(Math.Min(a.left, b.left / 2), Math.Min(a.top, b.top / 2), Math.Min(a.right, b.right / 2),
            Math.Min(a.bottom, b.bottom / 2));
    }

    /// <summary>
    /// Fields in which any pixel has at least half the picture's strongest alpha; so shadows and
    /// glows take no touches, but a picture that is faint all over does.
    /// </summary>
    internal static HitMask? hitMask(SKBitmap bitmap)
    {
        var pixels = bitmap.GetPixelSpan();
        var strongest = 0;
        for (var i = 3; i < pixels.Length; i += 4)
            strongest = Math.Max(strongest, pixels[i]);

        var field = Math.Max(2, (Math.Max(bitmap.Width, bitmap.Height) + mostFields - 1) / mostFields);
        var columns = (bitmap.Width + field - 1) / field;
        var rows = (bitmap.Height + field - 1) / field;
        var rowBytes = HitMask.byteCount(columns, 1);
        var bits = new byte[rowBytes * rows];
        for (var y = 0; y < bitmap.Height; y++)
            for (var x = 0; x < bitmap.Width; x++)
                if (strongest > 0 && pixels[(y * bitmap.Width + x) * 4 + 3] * 2 >= strongest)
                {
                    var column = x * columns / bitmap.Width;
                    bits[y * rows / bitmap.Height * rowBytes + column / 8] |= (byte)(0x80 >> (column % 8));
                }
        return bits.Sum(x => byte.PopCount(x)) == columns * rows ? null : new HitMask(columns, rows, bits);
    }

    private static Insets margins(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int left = bitmap.Width, top = bitmap.Height, right = 0, bottom = 0;
        for (var y = 0; y < bitmap.Height; y++)
        {
            var row = pixels.Slice(y * bitmap.Width, bitmap.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        return right == 0 ? default : new Insets(left, top, bitmap.Width - right, bitmap.Height - bottom);
    }
}
