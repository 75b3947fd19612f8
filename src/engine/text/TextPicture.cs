using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A laid out text drawn once into pixels, from then on a sprite.</summary>
internal sealed class TextPicture : IDisposable
{
    private Texture? _texture;

    /// <summary>The drawn text, or null when there is nothing to see.</summary>
    internal Sprite? sprite { get; private set; }

    /// <summary>Where it goes, in the label's coordinates.</summary>
    internal Rect place { get; private set; }

    /// <summary>Whether the text has changed since it was drawn.</summary>
    internal bool isStale { get; set; } = true;

    /// <summary>Draws the text anew.</summary>
    /// <param name="layout">The text in its place.</param>
    /// <param name="style">Its look.</param>
    /// <param name="color">The colour of letters without one of their own.</param>
    /// <param name="sharpness">Pixels for each unit of the label.</param>
    internal void draw(TextLayout layout, TextStyle style, Color color, float sharpness)
    {
        sprite = null;
        isStale = false;
        if (layout.lines.IsEmpty || layout.bounds.width <= 0)
            return;
        place = areaOf(layout, style, sharpness);
        int width = Math.Max(1, (int)MathF.Round(place.width * sharpness)),
            height = Math.Max(1, (int)MathF.Round(place.height * sharpness));
        var texture = provide(width, height);
        using (var canvas = new SKCanvas(texture.pixels))
        {
            canvas.Clear();
            using var brush = new TextBrush(canvas, layout, style, color, sharpness, new Vector2(place.x, place.y + place.height));
            brush.drawAll();
        }
        texture.markChanged();
        sprite = new Sprite(texture, new Rect(0, texture.height - height, width, height));
    }

    public void Dispose()
    {
        _texture?.Dispose();
        _texture = null;
        sprite = null;
        isStale = true;
    }

    // Whole pixels, so that the sprite shows them one to one.
    private static Rect areaOf(TextLayout layout, TextStyle style, float sharpness)
    {
        var largest = 0f;
        foreach (var line in layout.lines)
            largest = Math.Max(largest, line.ascent + line.descent);
        // Some letters lean out of their own width.
        var reach = new Vector2((style.reach + 0.15f) * largest * layout.scale + 1);
        var min = (layout.bounds.min - reach) * sharpness;
        var max = (layout.bounds.max + reach) * sharpness;
        min = new Vector2(MathF.Floor(min.X), MathF.Floor(min.Y)) / sharpness;
        max = new Vector2(MathF.Ceiling(max.X), MathF.Ceiling(max.Y)) / sharpness;
        return Rect.fromCorners(min, max);
    }

    private Texture provide(int width, int height)
    {
        if (_texture != null && _texture.width >= width && _texture.height >= height
            && _texture.width * _texture.height <= width * height * 2 + 4096)
            return _texture;
        _texture?.Dispose();
        // A counter that grows by a digit finds room at once.
        return _texture = new Texture((width + 15) & ~15, (height + 3) & ~3, "text");
    }
}
