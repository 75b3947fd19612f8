using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tests.Engine.Drawing;

/// <summary>Small made-up pictures and a way to look at single pixels of what was drawn.</summary>
internal static class Pictures
{
    internal static Sprite plain(uint color, int width = 100, int height = 100, float pixelsPerUnit = 100, Insets slice = default)
    {
        var texture = new Texture(width, height);
        texture.pixels.Erase(new SKColor(color));
        return new Sprite(texture, pixelsPerUnit: pixelsPerUnit, slice: slice);
    }

    /// <summary>Red, green, blue and white from the upper left, row by row.</summary>
    internal static Sprite fourColors(int side = 100)
    {
        var texture = new Texture(side, side);
        using var canvas = new SKCanvas(texture.pixels);
        using var paint = new SKPaint();
        uint[] colors = [0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFFFFFFFF];
        for (var i = 0; i < 4; i++)
        {
            paint.Color = new SKColor(colors[i]);
            canvas.DrawRect(i % 2 * side / 2, i / 2 * side / 2, side / 2, side / 2, paint);
        }
        return new Sprite(texture, pixelsPerUnit: side);
    }

    /// <summary>The file of a built picture.</summary>
    internal static byte[] file(int side, SKColor color)
    {
        using var picture = new Texture(side, side);
        picture.pixels.Erase(color);
        return picture.toPng();
    }

    /// <summary>Built pictures that are called "0", "1" and so on.</summary>
    internal static PictureIndex index(int count, int side) =>
        new(Enumerable.Range(0, count).Select(i => new PictureInfo { path = "" + i, width = side, height = side }));

    /// <summary>
    /// The colour at a point of the world, in a screenshot of 100 x 100 pixels of a camera that sees 10 x 10 units, as "RRGGBB".
    /// </summary>
    internal static string at(this Texture screenshot, float x, float y)
    {
        var color = screenshot.pixels.GetPixel((int)((x + 5) * 10), (int)((5 - y) * 10));
        return $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}";
    }
}
