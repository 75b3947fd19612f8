using SkiaSharp;

namespace Velmora.Engine;

/// <summary>
/// Keeps a picture as a window does, which draws only the parts that have changed, and sees whether it still looks like a whole one.
/// </summary>
public sealed class PartsCheck : IDisposable
{
    // What moves by less than an eighth of a pixel may stay where it was, also at a sharp edge.
    private const int leastSeen = 255 / 8 + 2;

    private readonly KeptPicture _picture = new();
    private readonly SKBitmap _kept = newPixels();
    private readonly SKBitmap _whole = newPixels();
    private readonly SKCanvas _canvas;

    public PartsCheck() => _canvas = new SKCanvas(_kept);

    /// <summary>The share of the screen that the last drawing took.</summary>
    public float drawn { get; private set; }

    /// <summary>Draws what has changed since the last call. Answers how many pixels differ from those of a whole picture.</summary>
    public int draw()
    {
        var drawing = Drawing.current;
        // A label comes to lie on whole pixels in its second drawing.
        drawing.listWorld();
        using var whole = new SKCanvas(_whole);
        _picture.draw(drawing, _canvas, new ViewArea(0, 0, _kept.Width, _kept.Height));
        drawn = _picture.changed.Sum(static part => part.Width * part.Height) / (float)(_kept.Width * _kept.Height);
        whole.Clear(SKColors.Black);
        drawing.drawWorld(whole);
        return countDifferences();
    }

    /// <inheritdoc/>
    public void Dispose()
    {
        _canvas.Dispose();
        _kept.Dispose();
        _whole.Dispose();
    }

    private int countDifferences()
    {
        ReadOnlySpan<byte> a = _kept.GetPixelSpan(), b = _whole.GetPixelSpan();
        var count = 0;
        for (var i = 0; i < a.Length; i += 4)
            if (Math.Max(Math.Max(Math.Abs(a[i] - b[i]), Math.Abs(a[i + 1] - b[i + 1])), Math.Abs(a[i + 2] - b[i + 2])) > leastSeen)
                count++;
        return count;
    }

    private static SKBitmap newPixels() =>
        new(new SKImageInfo(Screen.width, Screen.height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
}
