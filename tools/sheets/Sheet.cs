using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Tools.Sheets;

/// <summary>Several small pictures of screens with their names on one PNG.</summary>
public static class Sheet
{
    /// <summary>Pictures are kept at half of the screen's size.</summary>
    public const int SHRINK = 2;

    private const int LINE = 34;
    private const int GAP = 10;

    public static void save(string folder, Look look, IReadOnlyList<Picture> pictures) =>
        save(folder, look.ToString(), pictures, look.isWide ? (2, 4) : (3, 3), (look.width / SHRINK, look.height / SHRINK));

    /// <param name="name">What the files are called, before their number.</param>
    public static void save(
        string folder, string name, IReadOnlyList<Picture> pictures, (int columns, int rows) places, (int width, int height) size)
    {
        foreach (var old in Directory.GetFiles(folder, name + "-*.png"))
            File.Delete(old);
        foreach (var (page, shown) in pictures.Chunk(places.columns * places.rows).Index())
        {
            using var sheet = draw(shown, places.columns, size.width, size.height);
            File.WriteAllBytes(Path.Combine(folder, $"{name}-{page + 1:00}.png"), sheet.toPng());
        }
    }

    private static Texture draw(Picture[] pictures, int columns, int width, int height)
    {
        var rows = (pictures.Length + columns - 1) / columns;
        var pixels = new SKBitmap(GAP + columns * (width + GAP), GAP + rows * (height + LINE + GAP),
            SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear(SKColors.White);
        using var typeface = SKTypeface.FromFile(Path.Combine(AssetFolder.find().assets, "Fonts/Text.ttf"));
        using var font = new SKFont(typeface, LINE * 0.75f);
        using var ink = new SKPaint { Color = new SKColor(0x33, 0x20, 0x4F), IsAntialias = true };
        foreach (var (at, picture) in pictures.Index())
        {
            var (x, y) = (GAP + at % columns * (width + GAP), GAP + at / columns * (height + LINE + GAP));
            canvas.DrawText(picture.name, x, y + LINE * 0.75f, SKTextAlign.Left, font, ink);
            using var image = SKImage.FromEncodedData(picture.png);
            canvas.DrawImage(image, new SKRect(x, y + LINE, x + width, y + LINE + height), SKSamplingOptions.Default);
        }
        return new Texture(pixels);
    }
}
